namespace Lantern.Game.Foundation;

/// <summary>A singleton that is there from the start of the game, before anyone asks for it: it takes server messages or has regular jobs.</summary>
public interface IStartsWithGame;
