namespace Lantern.Sounds;

/// <summary>A sound of the game. <paramref name="Make"/> returns a single recording, or several tracks of music that alternate.</summary>
sealed record GameSound(string Name, Func<Mix[]> Make);
