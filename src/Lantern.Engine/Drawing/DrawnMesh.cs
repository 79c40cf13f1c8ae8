namespace Lantern.Engine.Drawing;

/// <summary>The mesh of a graphic, and the state for which it was last filled and written to the draw list.</summary>
sealed class DrawnMesh
{
    public bool IsStale = true;
    public Atlas? Atlas;
    public int AtlasGeneration;
    public int SizeVersion;

    /// <summary>Atlas page of all quads; -1 if they are on several.</summary>
    public int Page;

    /// <summary>The node's <see cref="Scene.Node.MoveCount"/> when the mesh was last written; -1 if it must be written again.</summary>
    public int MoveCount = -1;

    /// <summary>Pixels per unit of the canvas or the world when the mesh was last written.</summary>
    public float SpacePixelsPerUnit;

    /// <summary>Index of the graphic's first quad in the draw list. Only valid until the list arranges its quads again.</summary>
    public int FirstQuad;
    /// <summary>How many times the draw list had arranged its quads when <see cref="FirstQuad"/> was set.</summary>
    public int ArrangementNumber;

    /// <summary>Index of the graphic in the last <see cref="PaintedPicture"/>, which leaves out graphics without quads.</summary>
    public int PaintedIndex;

    public Mesh Mesh { get; } = new();
}
