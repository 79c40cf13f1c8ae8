using System.Numerics;
using System.Runtime.InteropServices;

namespace Lantern.Engine.Drawing;

/// <summary>One corner of a quad: its place, its colour (premultiplied, bytes R G B A) and its point on the atlas page (0 to 1).</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct Vertex
{
    public Vector3 Position;
    public uint Color;
    public Vector2 Uv;
}
