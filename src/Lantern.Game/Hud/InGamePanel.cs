using Lantern.Game.Items;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>
/// What stands around the stage while the player is in the world: the hero above it, the party and the menu below. Each part
/// follows its own manager. Features add their buttons in InGamePanel.Menu.cs.
/// </summary>
public sealed partial class InGamePanel : BasePanel
{
    const float Edge = 20, NotchHeight = 90, CornerWidth = 360;

    Label txMapName = null!;

    /// <summary>A curtain that is closing just then goes with it.</summary>
    public override void Hide()
    {
        base.Hide();
        UiSwitchScene.GetInstance().ForceHide();
    }

    protected override void SetUp() => GameUtil.GetInstance().currentMap.Bind(this, map => txMapName.Text = map?.GetName() ?? "");

    protected override Node Build()
    {
        var aboveStage = Column(
            Row(Node.Create<HeroCard>().GrowX(), Column(Purse(), Row(CornerButtons()).Spacing(Theme.SmallGap)).Spacing(12).Width(CornerWidth)),
            Row(Node.Create<BuffBar>().GrowX(), Node.Create<ExpTransfer>(), Column(txMapName = Text("", 30, Theme.Gold).Bold().Right(), Node.Create<WaveTimer>()).Spacing(0))).Spacing(Theme.SmallGap);
        GameSettings.GetInstance().bangs.Bind(aboveStage, hasNotch => aboveStage.Stretch(new Insets(Edge, hasNotch ? Edge + NotchHeight : Edge, Edge, Edge)));
        var belowStage = Column(
            Row(Node.Create<TeamList>().GrowX(), Node.Create<DamageMeter>().GrowX()).Aligned(Align.Start, Align.Start),
            Layer(Column(Icon("logo", 420, Theme.Gold.WithAlpha(0.06f)).Height(230), SetOut()).Aligned(Align.Center, Align.Center).Pin(0.5f, 0.5f)).GrowY(),
            Menu()).Padding(Edge).Stretch();
        belowStage.Node.Rect!.AnchorMax = new(1, 1 - UiRoot.StageShare);
        return Layer(aboveStage, belowStage).Stretch().Named(nameof(InGamePanel));
    }

    /// <summary>Where nothing comes to be fought, the way leads over the map. A new player starts in such a place.</summary>
    static Button SetOut() => PrimaryButton("出发冒险", static () => View<WorldMapPanel>().ShowHunt()).Size(480, Theme.TouchSize)
        .ShownWhile(GameUtil.GetInstance().currentMap, static place => place is { IsPeaceful: true });

    static Node Purse()
    {
        var money = RoleInventoryManager.GetInstance().roleInventoryData;
        return Row(
            Amount(TextIcons.SoulStone, Text().Shows(money, static data => $"{data.SpriteStones:N0}"), Theme.Jade).Spacing(4).Padding(new Insets(10, 0)).GrowX(3),
            Amount(TextIcons.Gem, Text().Shows(money, static data => $"{data.Gem}"), Theme.Gem).Spacing(4).Padding(new Insets(10, 0)).GrowX(2)).Spacing(Theme.SmallGap);
    }
}
