using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Lists the buffs of the player's hero with their name, effect and remaining time.</summary>
public sealed class BuffListDialog : BaseDialog<BuffListDialog>
{
    readonly ShownBuffs buffs = new();
    RowList<CombatBuffData, UiBuffDetailItem> content = null!;
    BuffShowType buffShowType;
    Action? onHidden;

    /// <summary>Lists the buffs from the fight, or those from outside the fight.</summary>
    public void Show(BuffShowType buffShowType)
    {
        this.buffShowType = buffShowType;
        Show();
    }

    /// <summary>Sets the callback that runs when the dialog closes. A newer one replaces it.</summary>
    public void AddHideListener(Action callback) => onHidden = callback;

    protected override void OnShow() => GameManager.GetInstance().AddOneSecondUpdateEvent(Refresh);

    protected override void OnHide()
    {
        GameManager.GetInstance().RemoveOneSecondEvent(Refresh);
        onHidden?.Invoke();
    }

    protected override void Refresh() => content.Show(buffs.Gather(buffShowType));

    protected override Node Build() => Window("状态效果",
        Scroll(content = Rows<CombatBuffData, UiBuffDetailItem>(88, "现在没有任何状态效果。战斗中的技能、药水和活动都会带来状态效果。")).NeverShrinks());
}

sealed class UiBuffDetailItem : ListRow<CombatBuffData>
{
    ItemSlot buffIcon = null!;
    Label txBuffName = null!;
    Label txMeaning = null!;
    Label txLeftDuring = null!;

    protected override void Show(CombatBuffData buff)
    {
        buffIcon.Color = buff.buffTemplate!.spriteColor;
        buffIcon.Sprite = Icons.Get(buff.buffTemplate.sprite);
        txBuffName.Text = buff.buffTemplate.GetName();
        txMeaning.Text = buff.buffTemplate.GetGlobalDesc();
        txMeaning.Node.Active = txMeaning.Text != "";
        var secondsLeft = (long)MathF.Round(ShownBuffs.SecondsLeft(buff));
        // Only a buff from outside the fight can have no end, or have ended already.
        txLeftDuring.Text = secondsLeft > 0 || buff.buffOverTime == 0 ? TimeUtils.GetInstance().GetBigTimeString(secondsLeft) : "";
    }

    protected override Node Build() => Row(buffIcon = ItemSlot(64),
        Column(txBuffName = Text().Bold().OneLine(), txMeaning = Muted("", Theme.SmallText).OneLine()).Spacing(2).GrowX(),
        txLeftDuring = Text("", Theme.BodyText, Theme.Gold).Bold())
        .Padding(new Insets(Theme.Gap, 0)).Background(Theme.Card);
}
