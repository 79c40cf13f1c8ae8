/*
 * Filters a sound sample by sample in a loop of two coupled sums, whose state carries over between
 * calls, so each sound needs its own instance.
 */
namespace Lantern.Sounds;

/// <summary>A band-pass filter. Frequency and width are in Hz.</summary>
sealed class Resonator
{
    double low;
    double band;

    public Resonator(double frequency, double width)
    {
        Frequency = frequency;
        Width = width;
    }

    public double Frequency { get; set; }
    public double Width { get; set; }

    public double Next(double sample)
    {
        // The cap keeps speed below about 0.93, where the loop stays stable.
        var speed = 2 * Math.Sin(Math.PI * Math.Min(Frequency, Mix.Rate / 6.5) / Mix.Rate);
        var damping = Math.Min(Width / Frequency, 1.4);
        low += speed * band;
        band += speed * (damping * sample - low - damping * band);
        return band;
    }
}
