using Lantern.Engine.Drawing;

namespace Lantern.Tests;

/// <summary>Prepares every picture that a window would show.</summary>
sealed class Unseen : IRenderer
{
    readonly DrawList list = new(new PagedAtlas());

    public void Draw(App app) => list.Update(app);
}
