using Lantern.Engine;
using Lantern.Engine.Drawing;

namespace Lantern.Bench;

/// <summary>Does everything for a drawing but show it.</summary>
sealed class Unseen : IRenderer
{
    readonly DrawList list = new(new PagedAtlas());

    public void Draw(App app) => list.Update(app);
}
