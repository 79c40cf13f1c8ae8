namespace Lantern.Game.Foundation;

/// <summary>Marks a singleton that is created when the game starts, because it handles server messages, input or regular jobs.</summary>
public interface IStartsWithGame;
