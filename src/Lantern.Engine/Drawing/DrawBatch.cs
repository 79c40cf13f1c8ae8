namespace Lantern.Engine.Drawing;

/// <summary>Quads that follow each other on one atlas page, drawn in one go.</summary>
readonly record struct DrawBatch(int Page, DrawArea Area, int FirstQuad, int QuadCount);
