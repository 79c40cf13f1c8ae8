namespace Lantern.Engine.Drawing;

/// <summary>Prepares every picture, including the atlas, but doesn't show it.</summary>
public sealed class UnseenRenderer(Atlas atlas) : IRenderer
{
    readonly DrawList list = new(atlas);

    public UnseenRenderer() : this(new Atlas()) { }

    public void Draw(App app) => list.Update(app);
}
