using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Who of the party does how much. The player switches it on and off; off, nothing is counted for it.</summary>
public sealed class DamageMeter : Component
{
    RowList<DamageShare, UiTeamMemberDamage> rows = null!;
    Image arrow = null!;
    bool isOn;

    protected override void OnDestroy() => DamageManager.GetInstance().RemoveDamageListener(OnDamageChanged);

    public void Switch()
    {
        isOn = !isOn;
        rows.Node.Active = isOn;
        arrow.Node.Scale = new(1, isOn ? -1 : 1);
        if (isOn)
            DamageManager.GetInstance().AddDamageListener(OnDamageChanged);
        else
            DamageManager.GetInstance().RemoveDamageListener(OnDamageChanged);
    }

    /// <summary>Between two turns the last one stands.</summary>
    void OnDamageChanged(IReadOnlyDictionary<long, CountDamageDetail> table)
    {
        if (table.Count > 0)
            rows.Show(DamageShare.Of(table));
    }

    protected override Node Build() => Column(
        Press(Row(Heading("伤害统计").GrowX(), arrow = Icon("chevron-down", 28)).Height(72), Switch),
        rows = Rows<DamageShare, UiTeamMemberDamage>(Column().Spacing(Theme.SmallGap)).Hidden()).Spacing(0).Padding(new Insets(20, 14)).On(Theme.Panel);
}

sealed class UiTeamMemberDamage : ListRow<DamageShare>
{
    Label txName = null!;
    Label txDamage = null!;
    Slider fillDamagePercent = null!;

    protected override void Show(DamageShare share)
    {
        fillDamagePercent.Value = share.Percent / 100f;
        fillDamagePercent.Fill!.On(Theme.Groove with { Fill = share.Color.WithAlpha(0.42f) });
        txName.Text = share.Name;
        txDamage.Text = $"{Word("秒伤")}:{share.Detail.dps:N0}";
    }

    protected override Node Build() => Press(
        fillDamagePercent = Meter(txName = Text().Plain(), txDamage = Text(), Theme.Gold),
        () => View<DamageDetailDialog>().ShowTarget(Item.RoleId, Item));
}
