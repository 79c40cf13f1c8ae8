namespace Lantern.Sounds;

/// <summary>Plays a single note with an ornament, as described for <see cref="Note"/>. Frequencies are in Hz.</summary>
/// <param name="previousFrequency">Frequency of the previous note, from which the flute glides to this one. Other instruments ignore it.</param>
delegate float[] Voice(double frequency, double seconds, double previousFrequency, char ornament, Random random);
