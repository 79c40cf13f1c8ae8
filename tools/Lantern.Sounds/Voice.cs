namespace Lantern.Sounds;

/// <summary>Plays one note for so many seconds.</summary>
/// <param name="before">Frequency of the note before.</param>
delegate float[] Voice(double frequency, double seconds, double before, char ornament, Random random);
