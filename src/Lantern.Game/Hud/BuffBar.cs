using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Shows the buffs of the player's hero in a row. A tap switches to the next <see cref="BuffShowType"/>.</summary>
public sealed class BuffBar : Component
{
    readonly ShownBuffs buffs = new();
    readonly List<BuffIcon> icons = [];
    StackLayout buffListParent = null!;
    BuffShowType showType;

    /// <summary>Whether the same buffs are listed in <see cref="BuffListDialog"/>. The row is hidden then.</summary>
    bool IsListOpen => showType is BuffShowType.BattleBuffExpand or BuffShowType.PotionExpand;

    protected override void Wake()
    {
        View<BuffListDialog>().AddHideListener(ShowNextType);
        GameManager.GetInstance().AddOneSecondUpdateEvent(RefreshBuffList);
        PlayerRoleUtil.GetInstance().AddPlayerBuffChangedListener(OnBuffChanged);
        RefreshBuffList();
    }

    protected override void OnDestroy() => GameManager.GetInstance().RemoveOneSecondEvent(RefreshBuffList);

    /// <summary>Updates the row at once when the hero's only remaining buff has ended. Other changes are shown at the next update, once a second.</summary>
    void OnBuffChanged(BuffChangedAction action, List<CombatBuffData> heroBuffs)
    {
        if (heroBuffs.Count == 0)
            RefreshBuffList();
    }

    void RefreshBuffList()
    {
        var shown = buffs.Gather(showType);
        if (shown.Count == 0 && showType is BuffShowType.BattleBuff or BuffShowType.Potion)
        {
            showType = showType == BuffShowType.BattleBuff ? BuffShowType.Potion : BuffShowType.ALl;
            RefreshBuffList();
            return;
        }
        buffListParent.Node.Active = !IsListOpen;
        while (icons.Count < shown.Count)
            icons.Add(buffListParent.Node.Add<BuffIcon>());
        for (var i = 0; i < icons.Count; i++)
        {
            icons[i].Node.Active = i < shown.Count;
            if (i < shown.Count)
                icons[i].SetData(shown[i]);
        }
    }

    void OnClick()
    {
        ShowNextType();
        if (IsListOpen)
            View<BuffListDialog>().Show(showType);
    }

    void ShowNextType()
    {
        showType = showType == BuffShowType.PotionExpand ? BuffShowType.ALl : showType + 1;
        RefreshBuffList();
    }

    protected override Node Build() => Pressable((buffListParent = Row().Spacing(Theme.SmallGap)).Height(Theme.TouchSize), OnClick);
}
