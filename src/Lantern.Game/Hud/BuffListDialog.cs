using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Spells out what the small icons over the stage mean, and how long each lasts.</summary>
public sealed class BuffListDialog : BaseDialog<BuffListDialog>
{
    readonly ShownBuffs buffs = new();
    RowList<CombatBuffData, UiBuffDetailItem> content = null!;
    BuffShowType buffShowType;
    Action? hidden;

    /// <summary>Opens the list of the fight's own buffs, or of those from outside.</summary>
    public void Show(BuffShowType buffShowType)
    {
        this.buffShowType = buffShowType;
        Show();
    }

    /// <summary>There is one; a newer one takes its place.</summary>
    public void AddHideListener(Action callback) => hidden = callback;

    protected override void OnShow() => GameManager.GetInstance().AddOneSecondUpdateEvent(Refresh);

    protected override void OnHide()
    {
        GameManager.GetInstance().RemoveOneSecondEvent(Refresh);
        hidden?.Invoke();
    }

    protected override void Refresh() => content.Show(buffs.Gather(buffShowType));

    protected override Node Build() => Window("状态效果",
        Scroll(content = Rows<CombatBuffData, UiBuffDetailItem>(88, "现在没有任何状态效果。战斗中的技能、药水和活动都会带来状态效果。")).KeepsRoom());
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
        var left = (long)MathF.Round(ShownBuffs.SecondsLeft(buff));
        txLeftDuring.Text = left > 0 ? TimeUtils.GetInstance().GetBigTimeString(left) : "";
    }

    protected override Node Build() => Row(buffIcon = ItemSlot(64),
        Column(txBuffName = Text().Bold().OneLine(), txMeaning = Muted("", Theme.SmallText).OneLine()).Spacing(2).GrowX(),
        txLeftDuring = Text("", Theme.BodyText, Theme.Gold).Bold())
        .Padding(new Insets(Theme.Gap, 0)).On(Theme.Card);
}
