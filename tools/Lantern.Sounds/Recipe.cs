namespace Lantern.Sounds;

/// <summary>How one file of the game's sounds is made.</summary>
sealed record Recipe(string Name, Func<Mix> Make);
