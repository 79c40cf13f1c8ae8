namespace Lantern.Engine.Drawing;

/// <summary>A graphic's mesh and what it was made for.</summary>
sealed class DrawnMesh
{
    public bool IsStale = true;
    public Atlas? Atlas;
    public int AtlasGeneration;
    public int SizeCount;

    /// <summary>The object's <see cref="Scene.Node.MoveCount"/> when the mesh was last put in place.</summary>
    public int MoveCount = -1;

    /// <summary>The pixels to a unit of the canvas or the world at that moment.</summary>
    public float SpacePixelsPerUnit;

    public Mesh Mesh { get; } = new();
}
