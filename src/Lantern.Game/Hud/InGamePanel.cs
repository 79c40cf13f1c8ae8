using Lantern.Game.Account;
using Lantern.Game.Look.Scenery;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Hud;

/// <summary>
/// What stands around the stage while the player is in the world: the hero above it, the party and the menu below. Each part
/// follows its own manager. Features add their buttons in InGamePanel.Menu.cs.
/// </summary>
public sealed partial class InGamePanel : BasePanel
{
    Rect stage = null!;
    Label txMapName = null!;

    public void Show(RoleJoinGameData world)
    {
        foreach (var old in stage.Node.Children.ToArray())
            old.Destroy();
        var map = ScriptObjectManager.GetInstance().GetMapNodeTemplate(world.MapData?.MapIndex ?? 0);
        txMapName.Text = map?.GetName() ?? "";
        if (map is not null)
            stage.Node.Add(Landscape.Of(map.mapModuleTemplate.sky, map.mapModuleTemplate.ground, map.mapModuleTemplate.scenery));
        var party = world.TeamData?.TeamMemberValues ?? [];
        for (var i = 0; i < party.Count; i++)
            stage.Node.Add(Fighter(party[i].StateData ?? new RoleStateData(), (i + 0.5f) / party.Count, 560 / MathF.Sqrt(party.Count)));
        Show();
    }

    void BackRoleList()
    {
        RoleInGame.GetInstance().Leave();
        Hide();
        Open<RoleListPanel>();
        AccountManager.GetInstance().ReloadRoleList();
    }

    static Node Fighter(RoleStateData state, float place, float size)
    {
        var figure = Node.Create<HeroFigure>();
        figure.SetData(state.JobId, state.SkinIndex);
        figure.Reflection = 0.5f;
        return figure.Stand(place, size);
    }

    protected override Node Build()
    {
        var aboveStage = Row(
            Node.Create<HeroCard>().GrowX(),
            Column(txMapName = Text("", 28, Theme.Gold).Bold().Centered(), Button("返回角色列表", BackRoleList).Height(72)).Spacing(Theme.SmallGap).Width(300));
        var belowStage = Column(Spacer(), Menu()).Padding(Theme.Margin).Stretch();
        belowStage.Node.Rect!.AnchorMax = new(1, 1 - UiRoot.StageShare);
        return Layer(stage = Layer().Stretch(), Column(aboveStage).Padding(20).Stretch(), belowStage).Stretch().Named(nameof(InGamePanel));
    }
}
