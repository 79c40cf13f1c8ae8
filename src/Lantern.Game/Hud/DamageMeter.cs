using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Switches the damage numbers below the cards of the party members on and off.</summary>
public sealed class DamageMeter : Singleton<DamageMeter>
{
    public readonly Watched<bool> isOn = new(false);

    public void Toggle() => isOn.Value = !isOn.Value;
}

/// <summary>Shows a hero's share of the damage below its card. When counting starts anew, the old numbers stay until a hero does damage again.</summary>
sealed class UiTeamMemberDamage : Component, ITranslated
{
    Label txDamagePercent = null!;
    Label txDamage = null!;
    Slider fillDamagePercent = null!;
    Button btShowDetail = null!;
    long roleId;
    DamageShare? current;

    /// <summary>The hero's latest numbers, which the dialog with the details shows until the hero does damage again.</summary>
    DamageShare? latest;

    public void Show(long roleId)
    {
        if (this.roleId == roleId)
            return;
        (this.roleId, current, latest) = (roleId, null, null);
        ShowShare();
    }

    public void Translate() => ShowShare();

    protected override void OnEnable() => DamageManager.GetInstance().AddDamageListener(OnDamageChanged);

    protected override void OnDisable() => DamageManager.GetInstance().RemoveDamageListener(OnDamageChanged);

    void OnDamageChanged(IReadOnlyDictionary<long, CountDamageDetail> table)
    {
        if (table.Count == 0)
            return;
        current = DamageShare.Of(table).FirstOrDefault(share => share.RoleId == roleId);
        latest = current ?? latest;
        ShowShare();
    }

    void ShowShare()
    {
        fillDamagePercent.Value = (current?.Percent ?? 0) / 100f;
        if (current is not null)
            fillDamagePercent.Fill!.Background(Theme.Groove with { Fill = current.Color.WithAlpha(0.42f) });
        txDamagePercent.Text = $"{current?.Percent ?? 0}%";
        txDamage.Text = $"{Word("秒伤")}{Colon}{current?.Detail.dps ?? 0:N0}";
        // Before the hero's first damage, there are no details to show.
        btShowDetail.Interactable = latest is not null;
    }

    protected override Node Build() => btShowDetail = Pressable(
        fillDamagePercent = Meter(txDamagePercent = Text(), txDamage = Text(), Theme.Gold),
        () => View<DamageDetailDialog>().ShowTarget(roleId, latest));
}
