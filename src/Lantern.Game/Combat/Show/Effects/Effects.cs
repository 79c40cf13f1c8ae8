using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>All visible effects. Those with a fixed duration are kept here; lasting ones must be added again for each frame.</summary>
sealed class Effects
{
    /// <summary>World units from the middle to the edge of an effect of size 1.</summary>
    const float Reach = 0.85f;

    /// <summary>Maximum number of effects with the same template at once, if the template sets none.</summary>
    const int DefaultMaxCount = 7;

    readonly List<Burst> bursts = [];
    readonly List<(EffectTemplate Look, Effect Effect)> lasting = [];
    int nextSeed;

    /// <summary>Adds an effect. If the template's maximum is reached, the oldest of its effects is removed.</summary>
    /// <param name="size">Factor for the size of the template.</param>
    /// <param name="seconds">Duration; 0 = that of the template.</param>
    public void Add(EffectTemplate template, Vector2 from, Vector2 position, float size, float seconds)
    {
        var burst = new Burst(template, from, position, Reach * template.size * size, seconds > 0 ? seconds : template.Seconds, nextSeed++);
        var (copies, oldest) = (0, -1);
        for (var i = 0; i < bursts.Count; i++)
            if (bursts[i].Template == template && ++copies == 1)
                oldest = i;
        if (copies >= (template.maxEffectCount < 1 ? DefaultMaxCount : template.maxEffectCount))
            bursts.RemoveAt(oldest);
        bursts.Add(burst);
    }

    /// <summary>Shows a lasting effect in this frame.</summary>
    /// <param name="radius">World units from the middle to the edge.</param>
    /// <param name="presence">Rises from 0 to 1 when the effect appears, and falls back to 0 when it ends.</param>
    public void AddLasting(EffectTemplate template, Vector2 position, float radius, float movementSeconds, float presence, int seed, int stacks = 1) =>
        lasting.Add((template, new Effect(position, position, radius, template.color, Math.Clamp(presence, 0, 1) * 0.5f, movementSeconds, seed, stacks)));

    /// <summary>Advances the effects, and removes the lasting ones of the previous frame.</summary>
    public void Step(float delta)
    {
        lasting.Clear();
        for (var i = bursts.Count - 1; i >= 0; i--)
        {
            var burst = bursts[i];
            burst.Time += delta;
            if (burst.Time < burst.Duration)
                bursts[i] = burst;
            else
                bursts.RemoveAt(i);
        }
    }

    public void Clear() => bursts.Clear();

    public void Draw(Brush brush, Func<EffectShape, EffectPainter?> painters)
    {
        foreach (var (template, effect) in lasting)
            painters(template.shape)?.Invoke(brush, effect);
        foreach (var burst in bursts)
            painters(burst.Template.shape)?.Invoke(brush,
                new Effect(burst.Position, burst.From, burst.Radius, burst.Template.color, burst.Time / burst.Duration, burst.Time, burst.Seed, 1));
    }

    /// <summary>An effect with a fixed duration.</summary>
    record struct Burst(EffectTemplate Template, Vector2 From, Vector2 Position, float Radius, float Duration, int Seed)
    {
        public float Time;
    }
}
