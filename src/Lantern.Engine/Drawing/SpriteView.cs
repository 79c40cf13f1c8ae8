namespace Lantern.Engine.Drawing;

/// <summary>Shows a sprite in the world, in its own size and centred on the node.</summary>
public class SpriteView : Graphic
{
    Sprite? sprite;

    public Sprite? Sprite
    {
        get => sprite;
        set => Set(ref sprite, value);
    }

    protected internal override bool IsSharp => false;
    protected internal override bool IsLit => true;

    protected internal override void Fill(Mesh mesh, Atlas atlas)
    {
        if (sprite is null)
            return;
        var size = sprite.Size / sprite.PixelsPerUnit;
        var pixels = size * mesh.PixelsPerUnit;
        var region = sprite.GetRegion(atlas, (int)MathF.Ceiling(pixels.X), (int)MathF.Ceiling(pixels.Y));
        mesh.Add(-size / 2, size / 2, region, Color);
    }
}
