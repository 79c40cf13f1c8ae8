/*
 * Copies the draw list's vertices to a buffer on the graphics card and draws ranges of them, one
 * call per batch. Upload has to run before the batches are painted, so that the buffer holds the
 * quads they refer to. It replaces both buffers through Grow when the list has outgrown them.
 * Begin then binds the buffers and the state that all batches share, and the private Paint sets
 * what differs between them.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using XnaMatrix = Microsoft.Xna.Framework.Matrix;
using XnaRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Lantern.Engine.Window;

/// <summary>Keeps the quads of a draw list on the graphics card and paints them from there.</summary>
sealed class QuadPainter(GraphicsDevice device, DrawList list, TexturePages pages)
{
    /// <summary>
    /// Each vertex takes 24 bytes: 12 for the position, 4 for the colour and 8 for the texture
    /// coordinates. The offsets must match the elements of list.Vertices.
    /// </summary>
    static readonly VertexDeclaration layout = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new VertexElement(12, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(16, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    readonly SpriteEffect effect = new(device);
    readonly RasterizerState clipping = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    DynamicVertexBuffer? vertices;
    IndexBuffer? indices;
    int uploadedVersion;

    /// <summary>Whether there is a vertex buffer on the graphics card.</summary>
    public bool IsReady => vertices is not null;

    /// <summary>Prepares the graphics card for its first picture by painting a quad without a size.</summary>
    public void WarmUp()
    {
        Grow(4096);
        Begin();
        Paint(0, Matrix3x2.Identity, new PixelRect(0, 0, 1, 1), 0, 1);
    }

    public void Upload()
    {
        if (uploadedVersion == list.VertexVersion)
            return;
        uploadedVersion = list.VertexVersion;
        // Without quads there is nothing to send, and the buffer may not exist yet.
        if (list.QuadCount == 0)
            return;
        // Compares with the length of the whole array, not the part in use, so adding quads within
        // that length creates no new buffers.
        if (vertices is null || vertices.VertexCount < list.Vertices.Length)
            Grow(list.Vertices.Length);
        // Discard gives up the old content, so the driver needn't wait for draws that still read
        // it.
        vertices!.SetData(list.Vertices, 0, list.QuadCount * 4, SetDataOptions.Discard);
    }

    /// <summary>Paints the batches. Nothing outside the part is changed.</summary>
    public void Paint(ReadOnlyList<DrawBatch> batches, PixelRect part)
    {
        if (batches.Count == 0)
            return;
        Begin();
        foreach (var batch in batches)
        {
            var clip = batch.Clip.Intersect(part);
            if (!clip.IsEmpty)
                Paint(batch.Page, batch.ToScreen, clip, batch.FirstQuad, batch.QuadCount);
        }
    }

    void Begin()
    {
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = clipping;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
    }

    void Paint(int page, Matrix3x2 toScreen, PixelRect clip, int firstQuad, int quadCount)
    {
        device.ScissorRectangle = new XnaRectangle(clip.Left, clip.Top, clip.Width, clip.Height);
        effect.TransformMatrix = ToXna(toScreen);
        effect.CurrentTechnique.Passes[0].Apply();
        device.Textures[0] = pages[page];
        // A quad has six indices and two triangles: 3 quads from quad 10 start at index 60 and
        // draw 6 triangles.
        device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, firstQuad * 6, quadCount * 2);
    }

    void Grow(int vertexCount)
    {
        vertices?.Dispose();
        indices?.Dispose();
        vertices = new DynamicVertexBuffer(device, layout, vertexCount, BufferUsage.WriteOnly);
        indices = new IndexBuffer(device, IndexElementSize.ThirtyTwoBits, vertexCount / 4 * 6, BufferUsage.WriteOnly);
        // Two triangles share the first and third corner of a quad. Eight vertices give 0 1 2 0 2
        // 3, then 4 5 6 4 6 7.
        var corners = new int[vertexCount / 4 * 6];
        for (var (firstVertex, i) = (0, 0); i < corners.Length; firstVertex += 4)
        {
            corners[i++] = firstVertex;
            corners[i++] = firstVertex + 1;
            corners[i++] = firstVertex + 2;
            corners[i++] = firstVertex;
            corners[i++] = firstVertex + 2;
            corners[i++] = firstVertex + 3;
        }
        indices.SetData(corners);
    }

    /// <summary>
    /// The translation moves from the third row to the fourth, because the larger matrix has a row
    /// for z in between.
    /// </summary>
    static XnaMatrix ToXna(Matrix3x2 matrix) => new(
        matrix.M11, matrix.M12, 0, 0,
        matrix.M21, matrix.M22, 0, 0,
        0, 0, 1, 0,
        matrix.M31, matrix.M32, 0, 1);
}
