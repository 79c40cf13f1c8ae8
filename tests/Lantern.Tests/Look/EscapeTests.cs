using Lantern.Game.Account;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Platform;
using Lantern.Game.World;

namespace Lantern.Tests.Look;

/// <summary>Tests that Escape closes the views that the player has opened, even those without a close button.</summary>
public sealed class EscapeTests
{
    /// <summary>Exceptions: base screens, views that wait for an answer, and views that close together with the map or after their last item.</summary>
    static readonly Type[] exceptions =
    [
        typeof(InGamePanel), typeof(MainPenal), typeof(RoleListPanel), typeof(WaitingDialog), typeof(PayRequireDialog), typeof(MapNodeInfoDialog),
        typeof(DeleteListDialog),
    ];

    [Fact]
    public void Every_view_can_be_closed_with_Escape()
    {
        // Some views fail to draw without the data that they are normally opened with.
        using var game = new HeadlessApp { ExpectsErrors = true };
        GameStart.StartGame();
        var root = UiRoot.GetInstance();
        var get = typeof(PanelManager).GetMethod(nameof(PanelManager.Get))!;
        foreach (var type in typeof(InGamePanel).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(BaseView)) && !type.IsAbstract).Except(exceptions))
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
