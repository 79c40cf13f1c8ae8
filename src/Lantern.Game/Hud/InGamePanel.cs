using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;

namespace Lantern.Game.Hud;

/// <summary>
/// Base screen while a role is in the game: the hero at the top, the party, the chat, and the menu at the bottom. The stage is between hero and party, or
/// beside this panel in a broad window. <see cref="StageFrame"/> contains what is shown on the edges of the stage.
/// Features add their buttons in InGamePanel.Menu.cs.
/// </summary>
public sealed partial class InGamePanel : BasePanel
{
    /// <summary>Lengths in canvas units.</summary>
    const float HeadHeight = 138, NotchHeight = 90, CornerWidth = 360;

    StackLayout head = null!;
    StackLayout body = null!;

    protected internal override bool IsBaseScreen => true;

    /// <summary>Closes the panel, and removes the curtain in case the curtain is just closing.</summary>
    public override void Hide()
    {
        base.Hide();
        UiSwitchScene.GetInstance().ForceHide();
    }

    protected override void SetUp()
    {
        // The role list, which closes just before, already plays a sound.
        mute = true;
        GameSettings.GetInstance().leavesRoomForNotch.Bind(this, _ => Arrange());
        UiRoot.GetInstance().stageWidthShare.Bind(this, _ => Arrange());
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
        var top = GameSettings.GetInstance().leavesRoomForNotch.Value ? Theme.Margin + NotchHeight : Theme.Margin;
        var root = UiRoot.GetInstance();
        root.ShowStage(top + HeadHeight);
        head.Padding = new Insets(Theme.Margin, top, Theme.Margin, 0);
        body.Node.Rect!.AnchorMax = new(1, root.HasColumn ? 1 : 1 - UiRoot.StageHeightShare);
        body.Padding = new Insets(Theme.Margin, root.HasColumn ? top + HeadHeight + Theme.SmallGap : Theme.SmallGap, Theme.Margin, Theme.Margin);
    }

    protected override Node Build() => Layer(
        head = Column(Row(Node.Create<HeroCard>().GrowX(), Column(Purse(), Row(CornerButtons()).Spacing(Theme.SmallGap)).Spacing(12).Width(CornerWidth))
            .Height(HeadHeight)).Stretch(),
        body = Column(
            Node.Create<TeamList>(),
            Node.Create<ChatBox>().GrowY(),
            Node.Create<ButtonMenu>().With(MenuButtons())).Stretch()).Stretch().Named(nameof(InGamePanel));

    /// <summary>Shows the role's soul stones and gems. A tap opens a view where they can be spent.</summary>
    static Node Purse()
    {
        var money = RoleInventoryManager.GetInstance().roleInventoryData;
        var stones = Pressable(Amount(TextIcons.SoulStone, Text().Shows(money, static data => $"{data.SpriteStones:N0}"), Theme.Jade).Spacing(4)
            .Padding(new Insets(10, 0)), Open<ExchangeDialog>);
        var gems = Pressable(Amount(TextIcons.Gem, Text().Shows(money, static data => $"{data.Gem}"), Theme.Gem).Spacing(4)
            .Padding(new Insets(10, 0)), Open<GemShopDialog>);
        var purse = Row(stones, gems).Spacing(Theme.SmallGap);
        // A row that contains only buttons divides its width evenly, so set the widths here.
        stones.GrowX(3);
        gems.GrowX(2);
        return purse;
    }
}
