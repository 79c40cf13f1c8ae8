namespace Lantern.Sounds;

/// <summary>A sound of the game. <paramref name="Make"/> returns a single recording, or several pieces of music that take turns.</summary>
sealed record Recipe(string Name, Func<Mix[]> Make);
