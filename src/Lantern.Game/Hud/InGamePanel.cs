using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;

namespace Lantern.Game.Hud;

/// <summary>
/// What belongs to the player while he is in the world: the hero on top, the party, and the menu at the foot. The stage lies between
/// head and party, or beside all of it in a broad window; what stands on its edges is <see cref="StageFrame"/>. Each part follows its
/// own manager. Features add their buttons in InGamePanel.Menu.cs.
/// </summary>
public sealed partial class InGamePanel : BasePanel
{
    const float Edge = 20, HeadHeight = 138, NotchHeight = 90, CornerWidth = 360;

    StackLayout head = null!;
    StackLayout body = null!;

    protected internal override bool IsGround => true;

    /// <summary>A curtain that is closing just then goes with it.</summary>
    public override void Hide()
    {
        base.Hide();
        UiSwitchScene.GetInstance().ForceHide();
    }

    protected override void SetUp()
    {
        // The list of roles has just closed with a sound.
        mute = true;
        GameSettings.GetInstance().bangs.Bind(this, _ => Arrange());
        UiRoot.GetInstance().stageWidth.Bind(this, _ => Arrange());
        NewbieGuideManager.GetInstance().current.BindAlways(this, static step => { if (step is not null) GuideHint.GetInstance(); });
    }

    protected override void OnShow()
    {
        Arrange();
        Open<StageFrame>();
    }

    protected override void OnHide()
    {
        View<StageFrame>().Hide();
        UiRoot.GetInstance().HideStage();
    }

    void Arrange()
    {
        var top = GameSettings.GetInstance().bangs.Value ? Edge + NotchHeight : Edge;
        var root = UiRoot.GetInstance();
        root.ShowStage(top + HeadHeight);
        head.Padding = new Insets(Edge, top, Edge, 0);
        body.Node.Rect!.AnchorMax = new(1, root.IsStageBeside ? 1 : 1 - UiRoot.StageShare);
        body.Padding = new Insets(Edge, root.IsStageBeside ? top + HeadHeight + Theme.SmallGap : Theme.SmallGap, Edge, Edge);
    }

    protected override Node Build() => Layer(
        head = Column(Row(Node.Create<HeroCard>().GrowX(), Column(Purse(), Row(CornerButtons()).Spacing(Theme.SmallGap)).Spacing(12).Width(CornerWidth))
            .Height(HeadHeight)).Stretch(),
        body = Column(
            Node.Create<TeamList>(),
            Node.Create<ChatBox>().GrowY(),
            Node.Create<ButtonMenu>().With(MenuButtons())).Stretch()).Stretch().Named(nameof(InGamePanel));

    /// <summary>A tap leads to where the money is spent.</summary>
    static Node Purse()
    {
        var money = RoleInventoryManager.GetInstance().roleInventoryData;
        var stones = Press(Amount(TextIcons.SoulStone, Text().Shows(money, static data => $"{data.SpriteStones:N0}"), Theme.Jade).Spacing(4)
            .Padding(new Insets(10, 0)), Open<ExchangeDialog>);
        var gems = Press(Amount(TextIcons.Gem, Text().Shows(money, static data => $"{data.Gem}"), Theme.Gem).Spacing(4)
            .Padding(new Insets(10, 0)), Open<GemShopDialog>);
        var purse = Row(stones, gems).Spacing(Theme.SmallGap);
        // A row of buttons would give both the same.
        stones.GrowX(3);
        gems.GrowX(2);
        return purse;
    }
}
