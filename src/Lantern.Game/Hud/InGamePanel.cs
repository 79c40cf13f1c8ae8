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
    const float Edge = 20, NotchHeight = 90, CornerWidth = 360;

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

    /// <summary>A curtain that is closing just then goes with it.</summary>
    public override void Hide()
    {
        base.Hide();
        UiSwitchScene.GetInstance().ForceHide();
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
        var aboveStage = Column(
            Row(Node.Create<HeroCard>().GrowX(), Column(Row(CornerButtons()).Spacing(Theme.SmallGap)).Width(CornerWidth)),
            Row(Node.Create<BuffBar>().GrowX(), txMapName = Text("", 30, Theme.Gold).Bold().Right())).Spacing(Theme.SmallGap);
        GameSettings.GetInstance().bangs.Bind(aboveStage, hasNotch => aboveStage.Stretch(new Insets(Edge, hasNotch ? Edge + NotchHeight : Edge, Edge, Edge)));
        var belowStage = Column(Row(Spacer(), Node.Create<DamageMeter>().GrowX()).Aligned(Align.Start, Align.Start), Layer(Icon("logo", 420, Theme.Gold.WithAlpha(0.06f)).Pin(0.5f, 0.5f)).GrowY(), Menu()).Padding(Edge).Stretch();
        belowStage.Node.Rect!.AnchorMax = new(1, 1 - UiRoot.StageShare);
        return Layer(stage = Layer().Stretch(), aboveStage, belowStage).Stretch().Named(nameof(InGamePanel));
    }
}
