namespace Lantern.Engine.Drawing;

/// <summary>A graphic's mesh, what it was made for and where it was put.</summary>
sealed class DrawnMesh
{
    public bool IsStale = true;
    public Atlas? Atlas;
    public int AtlasGeneration;
    public int SizeCount;

    /// <summary>The page of all its quads; -1 when they lie on several.</summary>
    public int Page;

    /// <summary>The object's <see cref="Scene.Node.MoveCount"/> when the mesh was last put in place.</summary>
    public int MoveCount = -1;

    /// <summary>The pixels to a unit of the canvas or the world at that moment.</summary>
    public float SpacePixelsPerUnit;

    /// <summary>Its place among all quads, in the arrangement of that number.</summary>
    public int FirstQuad;
    public int Arrangement;

    /// <summary>Its place in the <see cref="PaintedPicture"/>, among those that showed something.</summary>
    public int PaintedPlace;

    public Mesh Mesh { get; } = new();
}
