namespace Lantern.Sounds;

/// <summary>The reverberation of a small room: eight echoes that get duller, blurred by four short ones.</summary>
static class Reverb
{
    /// <summary>Lengths of the echoes in samples.</summary>
    static readonly int[] echoes = [1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617];
    /// <summary>Lengths of the short echoes in samples.</summary>
    static readonly int[] blurs = [556, 441, 341, 225];

    /// <param name="spread">Samples by which the echoes are longer. Different values for left and right make the room sound wide.</param>
    public static float[] Apply(float[] dry, double size, double wet, int spread)
    {
        var room = new float[dry.Length];
        foreach (var length in echoes)
            AddEcho(dry, room, length + spread, (float)(0.7 + 0.28 * size));
        foreach (var length in blurs)
            Blur(room, length + spread);
        var result = new float[dry.Length];
        for (var i = 0; i < dry.Length; i++)
            result[i] = dry[i] + (float)wet * 0.1f * room[i];
        return result;
    }

    static void AddEcho(float[] source, float[] target, int length, float feedback)
    {
        const float Dullness = 0.45f;
        var line = new float[length];
        var dull = 0f;
        for (var i = 0; i < source.Length; i++)
        {
            ref var cell = ref line[i % length];
            target[i] += cell;
            dull += (cell - dull) * (1 - Dullness);
            cell = source[i] + dull * feedback;
        }
    }

    static void Blur(float[] room, int length)
    {
        var line = new float[length];
        for (var i = 0; i < room.Length; i++)
        {
            ref var cell = ref line[i % length];
            var late = cell;
            cell = room[i] + late * 0.5f;
            room[i] = late - room[i];
        }
    }
}
