namespace Lantern.Engine.Drawing;

/// <summary>Does everything for a picture but show it.</summary>
public sealed class UnseenRenderer(Atlas atlas) : IRenderer
{
    readonly DrawList list = new(atlas);

    public UnseenRenderer() : this(new Atlas()) { }

    public void Draw(App app) => list.Update(app);
}
