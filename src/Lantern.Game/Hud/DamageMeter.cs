using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Who of the party does how much. The player switches it on and off; off, nothing is worked out for it.</summary>
public sealed class DamageMeter : Singleton<DamageMeter>
{
    public readonly Watched<bool> isOn = new(false);

    public void Switch() => isOn.Value = !isOn.Value;
}

/// <summary>What one hero does, below its card. Between two turns the last one stands.</summary>
sealed class UiTeamMemberDamage : Component, ITranslated
{
    Label txPercent = null!;
    Label txDamage = null!;
    Slider fillDamagePercent = null!;
    long roleId;
    DamageShare? now;

    /// <summary>What its details tell until it strikes again.</summary>
    DamageShare? last;

    public void Show(long roleId)
    {
        if (this.roleId == roleId)
            return;
        (this.roleId, now, last) = (roleId, null, null);
        ShowShare();
    }

    public void Translate() => ShowShare();

    protected override void OnEnable() => DamageManager.GetInstance().AddDamageListener(OnDamageChanged);

    protected override void OnDisable() => DamageManager.GetInstance().RemoveDamageListener(OnDamageChanged);

    void OnDamageChanged(IReadOnlyDictionary<long, CountDamageDetail> table)
    {
        if (table.Count == 0)
            return;
        now = DamageShare.Of(table).FirstOrDefault(share => share.RoleId == roleId);
        last = now ?? last;
        ShowShare();
    }

    void ShowShare()
    {
        fillDamagePercent.Value = (now?.Percent ?? 0) / 100f;
        if (now is not null)
            fillDamagePercent.Fill!.On(Theme.Groove with { Fill = now.Color.WithAlpha(0.42f) });
        txPercent.Text = $"{now?.Percent ?? 0}%";
        txDamage.Text = $"{Word("秒伤")}{Colon}{now?.Detail.dps ?? 0:N0}";
    }

    protected override Node Build() => Press(
        fillDamagePercent = Meter(txPercent = Text(), txDamage = Text(), Theme.Gold),
        () => View<DamageDetailDialog>().ShowTarget(roleId, last));
}
