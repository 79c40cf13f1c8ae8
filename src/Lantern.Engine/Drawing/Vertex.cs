using System.Numerics;
using System.Runtime.InteropServices;

namespace Lantern.Engine.Drawing;

/// <summary>A corner of a quad: position, colour (premultiplied bytes R, G, B, A) and point on the atlas page (0 to 1).</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct Vertex
{
    public Vector3 Position;
    public uint Color;
    public Vector2 Uv;
}
