using Lantern.Game.Account;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Platform;
using Lantern.Game.World;

namespace Lantern.Tests.Look;

/// <summary>Escape leads out of whatever the player has opened, also where a view has no window with a cross.</summary>
public sealed class WayOutTests
{
    /// <summary>The ground and the first two screens, what waits for an answer, what goes with the map or with the last thing on its list.</summary>
    static readonly Type[] others =
    [
        typeof(InGamePanel), typeof(MainPenal), typeof(RoleListPanel), typeof(WaitingDialog), typeof(PayRequireDialog), typeof(AutoOpenBoxDialog),
        typeof(MapNodeInfoDialog), typeof(DeleteListDialog),
    ];

    [Fact]
    public void Every_view_can_be_left()
    {
        // Not told what to show, some have nothing to draw.
        using var game = new HeadlessApp { ExpectsErrors = true };
        GameStart.StartGame();
        var root = UiRoot.GetInstance();
        var get = typeof(PanelManager).GetMethod(nameof(PanelManager.Get))!;
        foreach (var type in typeof(InGamePanel).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(BaseView)) && !type.IsAbstract).Except(others))
        {
            var view = (BaseView)get.MakeGenericMethod(type).Invoke(PanelManager.GetInstance(), null)!;
            if (view.Node.Parent != root.Dialogs && view.Node.Parent != root.Screens && view.Node.Parent != root.Panels)
                continue;
            view.Node.Active = true;
            view.Back();
            Assert.False(view.IsShown, $"Nobody gets out of {type.Name}.");
        }
    }
}
