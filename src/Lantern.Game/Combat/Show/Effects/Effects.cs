using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>All effects that are to be seen just now. Those that end by themselves live here; what lasts is told anew for every frame.</summary>
sealed class Effects
{
    /// <summary>World units from the middle to the edge, for a size of 1.</summary>
    const float Reach = 0.85f;

    /// <summary>For a template that wants none in particular.</summary>
    const int UsualMost = 7;

    readonly List<Burst> bursts = [];
    readonly List<(EffectTemplate Look, Moment Moment)> lasting = [];
    int count;

    /// <summary>Never more than the template wants at once: then the oldest begins anew at the new place.</summary>
    /// <param name="seconds">0 for its own length.</param>
    public void Add(EffectTemplate look, Vector2 from, Vector2 place, float size, float seconds)
    {
        var burst = new Burst(look, from, place, Reach * look.size * size, seconds > 0 ? seconds : look.Seconds, count++);
        var (same, oldest) = (0, -1);
        for (var i = 0; i < bursts.Count; i++)
            if (bursts[i].Look == look && ++same == 1)
                oldest = i;
        if (same >= (look.maxEffectCount < 1 ? UsualMost : look.maxEffectCount))
            bursts.RemoveAt(oldest);
        bursts.Add(burst);
    }

    /// <summary>Something that lasts, in this frame.</summary>
    /// <param name="size">World units from the middle to the edge.</param>
    /// <param name="presence">From 0 to 1 while it comes, and back to 0 while it goes.</param>
    public void Keep(EffectTemplate look, Vector2 place, float size, float seconds, float presence, int seed, int stacks = 1) =>
        lasting.Add((look, new Moment(place, place, size, look.color, Math.Clamp(presence, 0, 1) * 0.5f, seconds, seed, stacks)));

    /// <summary>Lets time run, and forgets what was kept for the last frame.</summary>
    public void Step(float delta)
    {
        lasting.Clear();
        for (var i = bursts.Count - 1; i >= 0; i--)
        {
            var burst = bursts[i];
            burst.Age += delta;
            if (burst.Age < burst.Length)
                bursts[i] = burst;
            else
                bursts.RemoveAt(i);
        }
    }

    public void Clear() => bursts.Clear();

    public void Draw(Brush brush, Func<EffectShape, EffectPainter?> painters)
    {
        foreach (var (look, moment) in lasting)
            painters(look.shape)?.Invoke(brush, moment);
        foreach (var burst in bursts)
            painters(burst.Look.shape)?.Invoke(brush,
                new Moment(burst.Place, burst.From, burst.Size, burst.Look.color, burst.Age / burst.Length, burst.Age, burst.Seed, 1));
    }

    record struct Burst(EffectTemplate Look, Vector2 From, Vector2 Place, float Size, float Length, int Seed)
    {
        public float Age;
    }
}
