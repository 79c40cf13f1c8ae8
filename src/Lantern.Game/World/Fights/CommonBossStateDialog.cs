using Lantern.Game.Combat;
using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.World;

/// <summary>Shows the health of the boss with the smallest share of health left, for as long as a boss is alive.</summary>
public sealed class CommonBossStateDialog : StageDialog<CommonBossStateDialog>
{
    const float RefreshInterval = 0.5f;

    readonly List<(CombatMod Combat, MonsterTemplate Template)> bosses = [];
    FoePanel panel = null!;
    float secondsSinceRefresh;

    /// <summary>Adds a boss. Called for each spawned monster with <see cref="MonsterTemplate.isBossHpBar"/>.</summary>
    public void AddBossCombat(MonsterTemplate monsterTemplate, CombatModule combatModule)
    {
        var boss = combatModule.GetCombat();
        if (bosses.Exists(known => known.Combat == boss))
            return;
        bosses.Add((boss, monsterTemplate));
        if (!IsShown)
            Show();
        RefreshUi();
        if (!IsShown)
            return;
        AudioManager.GetInstance().PlayOnce(SoundNumber.Summon);
        View<UiEffectDialog>().ShowBossWaring();
    }

    protected override void Refresh() => RefreshUi();

    protected override void OnShow() => GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);

    protected override void OnHide()
    {
        GameManager.GetInstance().RemoveFixedStepEvent(OnFixedStep);
        bosses.Clear();
    }

    void OnFixedStep()
    {
        secondsSinceRefresh += App.Clock.FixedDelta;
        if (secondsSinceRefresh <= RefreshInterval)
            return;
        secondsSinceRefresh = 0;
        RefreshUi();
    }

    /// <summary>Removes dead bosses and shows the one with the smallest share of health left; if several are equal, the newest.</summary>
    void RefreshUi()
    {
        var lowestShare = float.MaxValue;
        var lowestIndex = -1;
        for (var i = bosses.Count - 1; i >= 0; i--)
        {
            var boss = bosses[i].Combat;
            if (boss.IsDead())
            {
                bosses.RemoveAt(i);
                lowestIndex--;
            }
            else if (HpShareOf(boss) < lowestShare)
                (lowestShare, lowestIndex) = (HpShareOf(boss), i);
        }
        if (lowestIndex < 0)
            Hide();
        else
            ShowBoss(bosses[lowestIndex].Combat, bosses[lowestIndex].Template);
    }

    /// <summary>Returns the share of health left. If the maximum health is 0, the result isn't a finite number, and the boss isn't chosen.</summary>
    static float HpShareOf(CombatMod boss) => (float)boss.GetTempCombatState().hp / boss.GetCombatState(StateType.MaxHp);

    void ShowBoss(CombatMod boss, MonsterTemplate template) => panel.Show(
        template.sprite, ItemUtil.GetInstance().GetRarityColor(template.rarity), $"Lv.{template.level} {template.GetName()}",
        boss.GetTempCombatState().hp, boss.GetCombatState(StateType.MaxHp));

    protected override Node Build() => Layer(panel = Node.Create<FoePanel>().PinToStage()).Stretch();
}
