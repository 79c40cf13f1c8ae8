namespace Lantern.Sounds;

/// <summary>Plays a single note.</summary>
/// <param name="before">Frequency of the previous note.</param>
delegate float[] Voice(double frequency, double seconds, double before, char ornament, Random random);
