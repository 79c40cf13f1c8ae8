namespace Lantern.Sounds;

/// <summary>Measures the perceived loudness according to ITU-R BS.1770: high frequencies count more, and very low ones hardly at all.</summary>
sealed class LoudnessFilter
{
    readonly Filter highBoost = Shelf(frequency: 1681.97, decibels: 4, quality: 0.7072);
    readonly Filter lowCut = HighPass(frequency: 38.135, quality: 0.5003);

    /// <summary>Returns the weighted power of the next sample.</summary>
    public double PowerOf(double sample)
    {
        var output = lowCut.Next(highBoost.Next(sample));
        return output * output;
    }

    /// <param name="power">Sum of the mean powers of both channels.</param>
    public static double Lufs(double power) => -0.691 + 10 * Math.Log10(power);

    static Filter Shelf(double frequency, double decibels, double quality)
    {
        var tan = Math.Tan(Math.PI * frequency / Mix.Rate);
        var high = Math.Pow(10, decibels / 20);
        var middle = Math.Pow(high, 0.4997);
        var norm = 1 + tan / quality + tan * tan;
        return new((high + middle * tan / quality + tan * tan) / norm, 2 * (tan * tan - high) / norm, (high - middle * tan / quality + tan * tan) / norm,
            2 * (tan * tan - 1) / norm, (1 - tan / quality + tan * tan) / norm);
    }

    static Filter HighPass(double frequency, double quality)
    {
        var tan = Math.Tan(Math.PI * frequency / Mix.Rate);
        var norm = 1 + tan / quality + tan * tan;
        return new(1, -2, 1, 2 * (tan * tan - 1) / norm, (1 - tan / quality + tan * tan) / norm);
    }

    /// <summary>Adds up the last three inputs and the last two outputs, each multiplied by its parameter.</summary>
    sealed class Filter(double now, double before, double earlier, double outputBefore, double outputEarlier)
    {
        double forNext;
        double forLater;

        public double Next(double sample)
        {
            var output = now * sample + forNext;
            forNext = before * sample - outputBefore * output + forLater;
            forLater = earlier * sample - outputEarlier * output;
            return output;
        }
    }
}
