using System.Numerics;

namespace Lantern.Engine.Text;

/// <summary>A soft copy below the text; blur and offset in units.</summary>
public readonly record struct Shadow(Color Color, float Blur, Vector2 Offset = default);
