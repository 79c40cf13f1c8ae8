namespace Lantern.Game.Data.Enums;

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
