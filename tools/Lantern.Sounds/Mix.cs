namespace Lantern.Sounds;

/// <summary>
/// A stereo recording that sounds are added to: a short sound that is cut at its end, or a track of music that continues to sound for
/// a while.
/// </summary>
/// <param name="tail">Seconds that the track continues to sound after its end. They are mixed into the beginning of the next track.</param>
sealed class Mix(double seconds, double tail = 0)
{
    /// <summary>Samples per second.</summary>
    public const int Rate = 44100;

    readonly int length = (int)(seconds * Rate);

    public float[] Left { get; private set; } = new float[(int)((seconds + tail) * Rate)];
    public float[] Right { get; private set; } = new float[(int)((seconds + tail) * Rate)];
    public double Seconds => length / (double)Rate;

    /// <summary>The track that plays right before this one.</summary>
    public Mix? PreviousTrack { get; private set; }

    /// <param name="pan">Position from -1 (left) to 1 (right).</param>
    public Mix Add(float[] sound, double startSeconds = 0, double gain = 1, double pan = 0)
    {
        var start = (int)(startSeconds * Rate);
        var leftGain = (float)(gain * Math.Cos((pan + 1) * Math.PI / 4));
        var rightGain = (float)(gain * Math.Sin((pan + 1) * Math.PI / 4));
        for (var i = 0; i < sound.Length && start + i < Left.Length; i++)
        {
            Left[start + i] += sound[i] * leftGain;
            Right[start + i] += sound[i] * rightGain;
        }
        return this;
    }

    /// <summary>Adds the reverberation of a room. Both values are from 0 to 1: the size of the room, and the strength of its echoes.</summary>
    public Mix AddReverb(double size, double amount)
    {
        Left = Reverb.Apply(Left, size, amount, spread: 0);
        Right = Reverb.Apply(Right, size, amount, spread: 23);
        return this;
    }

    /// <summary>
    /// Sets the loudness in LUFS (perceived loudness in decibels): of a whole track of music, or of the loudest 0.4 seconds of a short sound. Then
    /// softens peaks and fades the ends of a short sound.
    /// </summary>
    public Mix Finish(double loudness)
    {
        var gain = (float)Math.Pow(10, (loudness - Loudness()) / 20);
        foreach (var channel in new[] { Left, Right })
        {
            for (var i = 0; i < channel.Length; i++)
                channel[i] = Limit(channel[i] * gain);
            if (tail == 0)
                Fade(channel);
        }
        return this;
    }

    /// <summary>Mixes what sounds after the end of each track into the beginning of the next one, and that of the last track into the first.</summary>
    public static Mix[] Join(params Mix[] tracks)
    {
        for (var i = 0; i < tracks.Length; i++)
        {
            var (track, next) = (tracks[i], tracks[(i + 1) % tracks.Length]);
            next.Add(track.Left[track.length..], pan: -1).Add(track.Right[track.length..], pan: 1).PreviousTrack = track;
        }
        foreach (var track in tracks)
            (track.Left, track.Right) = (track.Left[..track.length], track.Right[..track.length]);
        return tracks;
    }

    /// <summary>Returns the loudness in LUFS: of a whole track of music, or of the loudest 0.4 seconds of a short sound.</summary>
    public double Loudness()
    {
        var window = tail > 0 ? length : (int)(0.4 * Rate);
        var (left, right) = (new LoudnessFilter(), new LoudnessFilter());
        var powers = new double[length];
        double sum = 0, loudest = 0;
        for (var i = 0; i < length; i++)
        {
            powers[i] = left.PowerOf(Left[i]) + right.PowerOf(Right[i]);
            sum += powers[i] - (i >= window ? powers[i - window] : 0);
            loudest = Math.Max(loudest, sum);
        }
        return LoudnessFilter.Lufs(loudest / window);
    }

    /// <summary>Leaves quiet samples unchanged and compresses those above 0.5, so that none exceeds 0.9.</summary>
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
