namespace Lantern.Sounds;

/// <summary>A recording in the making: a loop in stereo, where what reaches past the end goes on at the start, or a short sound that is cut there.</summary>
sealed class Mix(double seconds, bool loops = false)
{
    public const int Rate = 44100;

    public float[] Left { get; private set; } = new float[(int)(seconds * Rate)];
    public float[] Right { get; private set; } = new float[(int)(seconds * Rate)];
    public double Seconds => Left.Length / (double)Rate;
    public bool Loops => loops;

    /// <param name="pan">-1 left to 1 right.</param>
    public Mix Add(float[] sound, double at = 0, double gain = 1, double pan = 0)
    {
        var start = (int)(at * Rate);
        var left = (float)(gain * Math.Cos((pan + 1) * Math.PI / 4));
        var right = (float)(gain * Math.Sin((pan + 1) * Math.PI / 4));
        for (var i = 0; i < sound.Length; i++)
        {
            var place = start + i;
            if (loops)
                place = (place % Left.Length + Left.Length) % Left.Length;
            else if (place >= Left.Length)
                break;
            Left[place] += sound[i] * left;
            Right[place] += sound[i] * right;
        }
        return this;
    }

    /// <summary>The room around it. A loop is played twice and kept the second time, so that its end sounds on into its start.</summary>
    public Mix Room(double size, double wet)
    {
        Left = Reverb.Apply(Left, size, wet, loops, spread: 0);
        Right = Reverb.Apply(Right, size, wet, loops, spread: 23);
        return this;
    }

    /// <summary>
    /// Brings it to a level in LUFS: a loop as a whole, a short sound by its loudest 0.4 seconds. Then tames what still stands out,
    /// and softens the ends.
    /// </summary>
    public Mix Finish(double level)
    {
        var gain = (float)Math.Pow(10, (level - Loudness()) / 20);
        foreach (var channel in new[] { Left, Right })
        {
            for (var i = 0; i < channel.Length; i++)
                channel[i] = Limit(channel[i] * gain);
            if (!loops)
                Fade(channel);
        }
        return this;
    }

    /// <summary>In LUFS.</summary>
    public double Loudness()
    {
        var window = loops ? Left.Length : (int)(0.4 * Rate);
        var (left, right) = (new Weighting(), new Weighting());
        var powers = new double[Left.Length];
        double sum = 0, loudest = 0;
        for (var i = 0; i < Left.Length; i++)
        {
            powers[i] = left.PowerOf(Left[i]) + right.PowerOf(Right[i]);
            sum += powers[i] - (i >= window ? powers[i - window] : 0);
            loudest = Math.Max(loudest, sum);
        }
        return Weighting.Lufs(loudest / window);
    }

    /// <summary>Straight up to a half, then ever flatter, never above 0.9.</summary>
    static float Limit(float sample)
    {
        var size = Math.Abs(sample);
        return size <= 0.5f ? sample : Math.Sign(sample) * (0.5f + 0.4f * MathF.Tanh((size - 0.5f) / 0.4f));
    }

    static void Fade(float[] channel)
    {
        var rise = Rate / 1000;
        var fall = Math.Min(channel.Length / 3, Rate / 6);
        for (var i = 0; i < rise; i++)
            channel[i] *= i / (float)rise;
        for (var i = 0; i < fall; i++)
            channel[^(i + 1)] *= 0.5f - 0.5f * MathF.Cos(MathF.PI * i / fall);
    }
}
