/*
 * Shows one member's icon, name and level together with its bars and the countdown to its revival.
 * Show fills in everything when the row gets its member, while FixedStep repeats only Refresh, for
 * the values that change during a fight. Both read the member's current hero anew, because it
 * becomes null on defeat.
 */
using Lantern.Engine.Timing;
using Lantern.Game.Combat;

namespace Lantern.Game.World;

/// <summary>One of the party beside the stage: who it is, and what it has left.</summary>
public sealed class UiTeamMemberItem : ListRow<TeamMemberInfo>, IFixedStep
{
    /// <summary>Numbers that change with every blow can't be read.</summary>
    const float RefreshEvery = 0.2f;

    ItemSlot icon = null!;
    Label txTeamIndex = null!;
    Label txRoleName = null!;
    Label txLevel = null!;
    Label txReborn = null!;
    Rect rebornCover = null!;
    VitalBar hp = null!;
    VitalBar mp = null!;
    float counter;
    long secondsToRebirth;

    public void FixedStep()
    {
        counter += App.Clock.FixedDelta;
        if (counter < RefreshEvery)
            return;
        // Starts again from zero and drops any excess, so refreshes are never closer together than
        // the interval.
        counter = 0;
        Refresh();
    }

    protected override void Show(TeamMemberInfo member)
    {
        var state = member.encryptionTeamMemberValue.encryptionRoleStateData;
        icon.Sprite = ScriptObjectManager.GetInstance().GetJobTemplate(state.jobId) is { } job ? Icons.Get(job.GetIcon(state.skinIndex)) : null;
        txRoleName.Text = state.name;
        txLevel.Text = $"L{state.unlockLevel}";
        // TeamIndex counts from 0, so the first member shows 1. Without a hero the number is
        // empty.
        txTeamIndex.Text = member.combatModule is { } hero ? $"{hero.TeamIndex + 1}" : "";
        Refresh();
    }

    void Refresh()
    {
        // Without a hero the bars keep their last values beneath the cover.
        if (Item.combatModule?.GetCombat() is { } hero)
        {
            hp.Show(hero.GetTempCombatState().hp, hero.GetCombatState(StateType.MaxHp), hero.GetCurrentShield());
            mp.Show(hero.GetTempCombatState().mp, hero.GetCombatState(StateType.MaxMp));
        }
        // Whole seconds, rounded down: 4999 ms left shows 4s, and during the last 999 ms the text
        // is already empty, although the cover stays until the hero is active again.
        var left = Item.RebornAt > 0 ? Math.Max(0, Item.RebornAt - CombatManager.GetInstance().Now) / 1000 : 0;
        rebornCover.Node.Active = Item.combatModule is null or { IsActive: false };
        // The text is only set when the second changes. Both start out matching: 0 seconds and an
        // empty label.
        if (secondsToRebirth != left)
            txReborn.Text = (secondsToRebirth = left) > 0 ? $"{left}s" : "";
    }

    protected override Node Build()
    {
        (icon = ItemSlot(68)).Color = Theme.Gold;
        (txTeamIndex = icon.Count).Color = Theme.Gold;
        (hp = Node.Create<VitalBar>()).GrowX(3);
        (mp = Node.Create<VitalBar>()).GrowX(2).Color = Theme.Azure;
        rebornCover = Layer((txReborn = Text("", 36).Bold()).Pin(0.5f, 0.5f)).On(new PanelStyle { Fill = Theme.Night.WithAlpha(0.72f), Radius = Theme.SmallRadius }).Stretch();
        return Layer(
            Row(icon, Column(
                Row(txRoleName = Text("", 26).Plain().OneLine().GrowX(), txLevel = Muted("", 22)),
                Row(hp, mp).Spacing(Theme.SmallGap)).Spacing(6).GrowX()).Spacing(12).Stretch(),
            rebornCover).Height(72);
    }
}
