using Lantern.Game.Combat;
using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>
/// Shows the hero's attributes with the points to spend, the soul level, and the skills that every hero has. The layout is in RoleStatePanel.View.cs.
/// </summary>
public sealed partial class RoleStatePanel : BasePanel
{
    /// <summary>Points that are assigned, but not sent to the server yet.</summary>
    readonly Dictionary<StateType, int> assignedPoints = [];

    static LocalRoleState? Role => RoleManager.GetInstance().GetCurrentLocalRoleState();

    protected override void SetUp()
    {
        ResetAddition();
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => RefreshIfOpen());
        RoleInventoryManager.GetInstance().roleInventoryData.AddListener(_ => RefreshIfOpen());
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step is RoleEvent.Changes or RoleEvent.Leaves)
                ResetAddition();
            if (step == RoleEvent.Leaves)
                Hide();
        });
    }

    /// <summary>Refreshes once a second, because buffs change the attributes often during a fight.</summary>
    protected override void OnShow() => GameManager.GetInstance().AddOneSecondUpdateEvent(Refresh);

    /// <summary>
    /// If points are assigned, asks whether to confirm them, because they have no effect until then. They stay assigned if the player declines.
    /// </summary>
    protected override void OnHide()
    {
        GameManager.GetInstance().RemoveOneSecondEvent(Refresh);
        if (assignedPoints.Values.Any(static points => points > 0))
            Ask("属性点还未生效,现在确定加点吗?", OnOk);
    }

    protected override void Refresh()
    {
        if (Role is not { } role || ScriptObjectManager.GetInstance().GetJobTemplate(role.job.Value) is not { } job)
            return;
        ShowIdentity(role, job);
        ShowAttributes(role, job);
        ShowSoulLevel(role);
        sharedSkillRows.Show(job.shareSkills.Select(skill => new SharedSkill(skill, role.level.Value)));
    }

    public void OnAddState(StateType stateType, int points)
    {
        assignedPoints[stateType] += points;
        Refresh();
    }

    void RefreshIfOpen()
    {
        if (Node.Active)
            Refresh();
    }

    void ResetAddition()
    {
        foreach (var attribute in LocalRoleState.attributes)
            assignedPoints[attribute] = 0;
    }

    void OnOk()
    {
        NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.SpendPoints);
        Request(Messages.RoleState, new() { Values = { LocalRoleState.attributes.Select(attribute => assignedPoints[attribute]) } });
        OnCancel();
    }

    void OnCancel()
    {
        ResetAddition();
        Refresh();
    }

    void RaiseSoulLevel()
    {
        var role = Role!;
        if (LevelTable.SoulLevelRefusal(role.unlockLevel.Value, role.level.Value) is { } refusal)
            Toast(refusal, 3);
        else
        {
            NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.RaiseSoul);
            Request(role.soulExp.Value < LevelTable.GetSoulLevelCost(role.unlockLevel.Value) ? Messages.SoulLevelUpForStones : Messages.SoulLevelUp);
        }
    }

    /// <summary>Returns the value of an attribute. Skills, equipment and buffs are included once the hero has entered a fight.</summary>
    static int ValueOf(LocalRoleState role, JobTemplate job, StateType attribute)
    {
        var value = job.GetStateValue(attribute) + role.PointsOn(attribute);
        if (PlayerRoleUtil.GetInstance().GetCombat() is not { } hero)
            return value;
        return value + From(hero.GetSkillMod().GetPassiveState()) + From(hero.GetEquipmentMod()?.GetPassiveState()) + From(hero.GetBuffMod().GetPassiveState());

        int From(int[]? states) => states?[(int)attribute] ?? 0;
    }
}
