namespace Lantern.Sounds;

/// <summary>How a sound of the game is made: one recording, or pieces of music that take turns.</summary>
sealed record Recipe(string Name, Func<Mix[]> Make);
