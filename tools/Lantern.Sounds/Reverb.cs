namespace Lantern.Sounds;

/// <summary>The reverberation of a room: eight echoes that get duller, blurred by four short ones.</summary>
static class Reverb
{
    /// <summary>Delays after which the echoes repeat the sound, in samples.</summary>
    static readonly int[] echoDelays = [1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617];
    /// <summary>Delays of the short echoes, in samples.</summary>
    static readonly int[] blurDelays = [556, 441, 341, 225];

    /// <param name="spread">Number of samples by which each echo is delayed further. Different values for left and right make the room sound wide.</param>
    public static float[] Apply(float[] sound, double size, double amount, int spread)
    {
        var reverb = new float[sound.Length];
        foreach (var length in echoDelays)
            AddEcho(sound, reverb, length + spread, (float)(0.7 + 0.28 * size));
        foreach (var length in blurDelays)
            Blur(reverb, length + spread);
        var result = new float[sound.Length];
        for (var i = 0; i < sound.Length; i++)
            result[i] = sound[i] + (float)amount * 0.1f * reverb[i];
        return result;
    }

    static void AddEcho(float[] source, float[] target, int length, float feedback)
    {
        const float Dullness = 0.45f;
        var delayLine = new float[length];
        var dulled = 0f;
        for (var i = 0; i < source.Length; i++)
        {
            ref var cell = ref delayLine[i % length];
            target[i] += cell;
            dulled += (cell - dulled) * (1 - Dullness);
            cell = source[i] + dulled * feedback;
        }
    }

    static void Blur(float[] reverb, int length)
    {
        var delayLine = new float[length];
        for (var i = 0; i < reverb.Length; i++)
        {
            ref var cell = ref delayLine[i % length];
            var delayed = cell;
            cell = reverb[i] + delayed * 0.5f;
            reverb[i] = delayed - reverb[i];
        }
    }
}
