namespace Lantern.Sounds;

/// <summary>Measures the perceived loudness according to ITU-R BS.1770: high frequencies count more, and very low ones hardly at all.</summary>
sealed class Weighting
{
    readonly Filter head = Shelf(frequency: 1681.97, decibels: 4, quality: 0.7072);
    readonly Filter deep = HighPass(frequency: 38.135, quality: 0.5003);

    /// <summary>Returns the weighted power of the next sample.</summary>
    public double PowerOf(double sample)
    {
        var output = deep.Next(head.Next(sample));
        return output * output;
    }

    /// <param name="power">Sum of the mean powers of both channels.</param>
    public static double Lufs(double power) => -0.691 + 10 * Math.Log10(power);

    static Filter Shelf(double frequency, double decibels, double quality)
    {
        var tan = Math.Tan(Math.PI * frequency / Mix.Rate);
        var high = Math.Pow(10, decibels / 20);
        var middle = Math.Pow(high, 0.4997);
        var all = 1 + tan / quality + tan * tan;
        return new((high + middle * tan / quality + tan * tan) / all, 2 * (tan * tan - high) / all, (high - middle * tan / quality + tan * tan) / all,
            2 * (tan * tan - 1) / all, (1 - tan / quality + tan * tan) / all);
    }

    static Filter HighPass(double frequency, double quality)
    {
        var tan = Math.Tan(Math.PI * frequency / Mix.Rate);
        var all = 1 + tan / quality + tan * tan;
        return new(1, -2, 1, 2 * (tan * tan - 1) / all, (1 - tan / quality + tan * tan) / all);
    }

    sealed class Filter(double now, double before, double earlier, double outputBefore, double outputEarlier)
    {
        double first;
        double second;

        public double Next(double sample)
        {
            var output = now * sample + first;
            first = before * sample - outputBefore * output + second;
            second = earlier * sample - outputEarlier * output;
            return output;
        }
    }
}
