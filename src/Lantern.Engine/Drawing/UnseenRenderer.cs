namespace Lantern.Engine.Drawing;

/// <summary>Does everything for a picture but show it.</summary>
public sealed class UnseenRenderer(PagedAtlas atlas) : IRenderer
{
    readonly DrawList list = new(atlas);

    public UnseenRenderer() : this(new PagedAtlas()) { }

    public void Draw(App app) => list.Update(app);
}
