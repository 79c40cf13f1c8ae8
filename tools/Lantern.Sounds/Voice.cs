namespace Lantern.Sounds;

/// <summary>Plays a single note.</summary>
/// <param name="previousFrequency">Frequency of the previous note, from which the flute glides to this one. Other instruments ignore it.</param>
delegate float[] Voice(double frequency, double seconds, double previousFrequency, char ornament, Random random);
