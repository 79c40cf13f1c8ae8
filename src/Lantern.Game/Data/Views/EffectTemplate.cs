using System.Numerics;
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Views;

/// <summary>A short animated effect: an icon that flashes where something happens.</summary>
public sealed class EffectTemplate : DataAsset
{
    [Picture] public string icon = "";
    public Color color = Color.White;
    public float size = 1;
    [Short("anchor")] public EffectAnchor effectAnchor;
    [Short("offset")] public Vector2 centerOffset;
    /// <summary>Shown once in the midst of all targets, not on each.</summary>
    [Short("once")] public bool IsAoeEffect;

    [Short("atUser")] public bool IsUserEffect;
    public Vector2 userOffset;
    [Short("follows")] public bool IsFollowEffect;
    public float followDistance;
    [Short("scatter")] public float randomOffsetRadius;

    /// <summary>So many may be seen at once.</summary>
    [Short("atOnce")] public int maxEffectCount = 7;

    /// <summary>Shown larger up to this level of what it stands for; 0: always the same.</summary>
    [Short("levels")] public int EffectMaxLevel;

    /// <summary>Shown so many times over, one for each stack of its buff; 0: always once.</summary>
    [Short("stacks")] public int EffectMaxStack;

    /// <summary>Flares up each time what it stands for acts.</summary>
    [Short("flares")] public bool IsTriggerEffect;

    /// <summary>Its length, at 60 frames a second.</summary>
    [Short("frames")] public int frameCount = 60;
}

/// <summary>Where on its target an effect sits.</summary>
public enum EffectAnchor
{
    Center,
    TopCenter,
    BottomCenter,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,
    Left,
    Right,
}
