using System.Numerics;
using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using XnaColor = Microsoft.Xna.Framework.Color;
using XnaMatrix = Microsoft.Xna.Framework.Matrix;
using XnaRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Lantern.Engine.Window;

/// <summary>Puts the draw list on the graphics card.</summary>
sealed class SceneRenderer : IRenderer
{
    const int PageSize = 2048;

    static readonly VertexDeclaration layout = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new VertexElement(12, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(16, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    static readonly XnaColor background = new(0x12, 0x14, 0x1D);

    readonly GraphicsDevice device;
    readonly TexturePages pages;
    readonly DrawList list;
    readonly SpriteEffect effect;
    readonly RasterizerState cutting = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    DynamicVertexBuffer? vertices;
    IndexBuffer? indices;

    public SceneRenderer(GraphicsDevice device)
    {
        this.device = device;
        pages = new TexturePages(device, PageSize);
        list = new DrawList(new PagedAtlas(pages, PageSize));
        effect = new SpriteEffect(device);
    }

    public void Draw(App app)
    {
        if (list.Update(app))
            Upload();
        device.Clear(background);
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = cutting;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
        foreach (var batch in list.Batches)
            Draw(batch);
    }

    void Draw(in DrawBatch batch)
    {
        var clip = batch.Clip;
        if (clip.IsEmpty)
            return;
        device.ScissorRectangle = new XnaRectangle(clip.Left, clip.Top, clip.Right - clip.Left, clip.Bottom - clip.Top);
        effect.TransformMatrix = ToXna(batch.ToScreen);
        effect.CurrentTechnique.Passes[0].Apply();
        device.Textures[0] = pages[batch.Page];
        device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, batch.FirstQuad * 6, batch.QuadCount * 2);
    }

    void Upload()
    {
        if (list.QuadCount == 0)
            return;
        if (vertices is null || vertices.VertexCount < list.Vertices.Length)
            Grow(list.Vertices.Length);
        vertices!.SetData(list.Vertices, 0, list.QuadCount * 4, SetDataOptions.Discard);
    }

    void Grow(int vertexCount)
    {
        vertices?.Dispose();
        indices?.Dispose();
        vertices = new DynamicVertexBuffer(device, layout, vertexCount, BufferUsage.WriteOnly);
        indices = new IndexBuffer(device, IndexElementSize.ThirtyTwoBits, vertexCount / 4 * 6, BufferUsage.WriteOnly);
        var corners = new int[vertexCount / 4 * 6];
        for (var (quad, i) = (0, 0); i < corners.Length; quad += 4)
        {
            corners[i++] = quad;
            corners[i++] = quad + 1;
            corners[i++] = quad + 2;
            corners[i++] = quad;
            corners[i++] = quad + 2;
            corners[i++] = quad + 3;
        }
        indices.SetData(corners);
    }

    static XnaMatrix ToXna(Matrix3x2 matrix) => new(
        matrix.M11, matrix.M12, 0, 0,
        matrix.M21, matrix.M22, 0, 0,
        0, 0, 1, 0,
        matrix.M31, matrix.M32, 0, 1);
}
