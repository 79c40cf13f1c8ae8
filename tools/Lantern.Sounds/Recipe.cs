namespace Lantern.Sounds;

/// <summary>Creates a sound of the game: a single recording, or several pieces of music that take turns.</summary>
sealed record Recipe(string Name, Func<Mix[]> Make);
