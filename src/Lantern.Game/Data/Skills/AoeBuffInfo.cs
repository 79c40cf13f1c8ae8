using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class AoeBuffInfo
{
    [Short("name")] public BuffTemplate buffTemplate = null!;

    /// <summary>0: the level of the skill that made the area.</summary>
    public int level;
    public int stack = 1;
    public float during;
    public bool duringChanged;
    [Short("chance")] public float effectChance = 1;
    [Short("sound"), Sound] public string? effectAudioClip;
}
