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
    static readonly VertexDeclaration layout = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new VertexElement(12, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(16, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    public static readonly XnaColor Ground = new(0x12, 0x14, 0x1D);

    readonly GraphicsDevice device;
    readonly PagedAtlas atlas;
    readonly DrawList list;
    readonly SpriteEffect effect;
    readonly RasterizerState cutting = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    DynamicVertexBuffer? vertices;
    IndexBuffer? indices;
    int uploadedVersion;
    int paintedVersion;
    bool hasPainted;

    public SceneRenderer(GraphicsDevice device, PagedAtlas atlas, DrawList list)
    {
        this.device = device;
        this.atlas = atlas;
        this.list = list;
        Pages = new TexturePages(device, atlas.PageSize);
        effect = new SpriteEffect(device);
    }

    public TexturePages Pages { get; }

    /// <summary>Paints nothing when the picture is that of the last frame.</summary>
    public void Draw(App app)
    {
        list.Update(app);
        atlas.Upload(Pages);
        if (paintedVersion != list.Version)
            Paint();
    }

    /// <summary>The window may have lost its picture: the next frame is painted in any case.</summary>
    public void Forget() => paintedVersion = -1;

    public void Paint()
    {
        paintedVersion = list.Version;
        if (uploadedVersion != list.VertexVersion)
            Upload();
        Begin();
        foreach (var batch in list.Batches)
            if (!batch.Clip.IsEmpty)
                Draw(batch.Page, batch.ToScreen, batch.Clip, batch.FirstQuad, batch.QuadCount);
    }

    /// <summary>
    /// Shows the bare ground while the first program is still being made. Drawing a quad without a size makes the graphics
    /// card ready for its picture.
    /// </summary>
    public void DrawGround()
    {
        if (vertices is not null)
            return;
        Grow(4096);
        Begin();
        Draw(0, Matrix3x2.Identity, new PixelRect(0, 0, 1, 1), 0, 1);
    }

    /// <summary>Whether anything was painted since this was last asked: only then has the window something new to show.</summary>
    public bool TakeNews()
    {
        var hasNews = hasPainted;
        hasPainted = false;
        return hasNews;
    }

    void Begin()
    {
        hasPainted = true;
        device.Clear(Ground);
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = cutting;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
    }

    void Draw(int page, Matrix3x2 toScreen, PixelRect clip, int firstQuad, int quadCount)
    {
        device.ScissorRectangle = new XnaRectangle(clip.Left, clip.Top, clip.Right - clip.Left, clip.Bottom - clip.Top);
        effect.TransformMatrix = ToXna(toScreen);
        effect.CurrentTechnique.Passes[0].Apply();
        device.Textures[0] = Pages[page];
        device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, firstQuad * 6, quadCount * 2);
    }

    void Upload()
    {
        uploadedVersion = list.VertexVersion;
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
