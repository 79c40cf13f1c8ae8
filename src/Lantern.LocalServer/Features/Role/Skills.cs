/*
 * Lets a role learn, raise, switch and advance the skills of its job. Requests name a skill by its
 * template index, which GetTemplate looks up in the role's own job and GetLearned among the skills
 * the role has. Learning by money or book may add a skill, whereas raising, switching and
 * advancing need an existing one. The rules and costs come from SkillTemplate; the methods here
 * apply them, take the payment and change the level.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// Skills have two levels. Money or books raise the first, <c>SkillUnlockLevel</c>. Skill points raise the second, <c>SkillLearnLevel</c>, up
/// to the first. At the highest level, a skill can be advanced.
/// </summary>
static class Skills
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.RoleSkills, session => session.Role.SkillData);
        routes.On(Messages.SkillLearning, (session, skill) => Learn(session, skill.Value, Money.Souls));
        routes.On(Messages.SkillLearningForStones, (session, skill) => Learn(session, skill.Value, Money.SoulStones));
        routes.On(Messages.SkillBookLearning, (session, skill) => LearnByBook(session, (int)skill.Value));
        routes.On(Messages.SkillUpgrade, (session, skill) => Raise(session, GetLearned(session, skill.Value)));
        routes.On(Messages.SkillSwitch, (session, skill) => Toggle(GetLearned(session, skill.Value)));
        routes.On(Messages.SkillAdvance, (session, skill) => Advance(session, GetLearned(session, skill.Value)));
    }

    /// <summary>Raises the <c>SkillUnlockLevel</c> to this level, as a skill book does.</summary>
    public static void Teach(Session session, SkillTemplate template, int level)
    {
        // The template is looked up again through the role's job, so that a skill of another job
        // is refused.
        var skill = GetOrAdd(session, GetTemplate(session, template.index.Value));
        if (skill.SkillUnlockLevel >= level)
            throw new Refusal("已学习");
        // Sets the level directly and so can skip some, for example from 1 to 5, whereas the other
        // ways of learning add one at a time.
        skill.SkillUnlockLevel = level;
    }

    static void Learn(Session session, int index, Money money)
    {
        var template = GetTemplate(session, index);
        var skill = GetOrAdd(session, template);
        Refusal.If(template.MoneyLearningRefusal(skill.SkillUnlockLevel));
        // The price belongs to the level the skill has now, 0 for a new one, so the payment must
        // come before the increment.
        session.Pay(money, template.GetLearnCost(skill.SkillUnlockLevel));
        skill.SkillUnlockLevel++;
    }

    static void LearnByBook(Session session, int index)
    {
        var template = GetTemplate(session, index);
        var skill = GetOrAdd(session, template);
        Refusal.If(template.BookLearningRefusal(skill.SkillUnlockLevel));
        session.Pay(session.Data.itemTemplates[SkillTemplate.EmptyBook]!, 1);
        skill.SkillUnlockLevel++;
    }

    static void Raise(Session session, RoleSkillValue skill)
    {
        var role = session.Role.StateData;
        // Points aren't stored. They follow from the role's level and the learned levels of all
        // its skills, so raising SkillLearnLevel is what spends them.
        var points = SkillTemplate.GetPointsLeft(role.Level, session.Role.SkillData.RoleSkillValues.Select(static known => known.SkillLearnLevel));
        Refusal.If(GetTemplate(session, skill.SkillIndex).LevelUpRefusal(skill.SkillUnlockLevel, skill.SkillLearnLevel, role.UnlockLevel, points));
        skill.SkillLearnLevel++;
    }

    /// <summary>
    /// A disabled skill keeps its levels, but Bonuses leaves out its passives.
    /// </summary>
    static void Toggle(RoleSkillValue skill) => skill.SkillDisable = !skill.SkillDisable;

    static void Advance(Session session, RoleSkillValue skill)
    {
        Refusal.If(GetTemplate(session, skill.SkillIndex).AdvanceRefusal(skill.SkillLearnLevel, skill.SkillAdvanceLevel));
        // Advancing costs both currencies, and both amounts depend on the advance level before the
        // increment.
        var (stones, souls) = SkillTemplate.GetAdvanceCost(skill.SkillAdvanceLevel);
        session.Pay(Money.SoulStones, stones);
        session.Pay(Money.Souls, souls);
        skill.SkillAdvanceLevel++;
    }

    static SkillTemplate GetTemplate(Session session, int index) =>
        session.Data.jobTemplates[session.Role.StateData.JobId]?.skillTemplates.Find(skill => skill.value.index.Value == index)?.value
            ?? throw new Refusal("职业不符");

    /// <summary>
    /// A skill that was added but never raised is found here too, which lets Raise take it from
    /// SkillLearnLevel 0 to 1.
    /// </summary>
    static RoleSkillValue GetLearned(Session session, int index) =>
        session.Role.SkillData.RoleSkillValues.FirstOrDefault(skill => skill.SkillIndex == index) ?? throw new Refusal("未学习");

    /// <summary>Returns the role's skill. If it has none yet, adds it at level 0.</summary>
    static RoleSkillValue GetOrAdd(Session session, SkillTemplate template)
    {
        var skills = session.Role.SkillData.RoleSkillValues;
        if (skills.FirstOrDefault(skill => skill.SkillIndex == template.index.Value) is { } known)
            return known;
        skills.Add(NewRole.CreateSkill(session, template, 0));
        // Add appends, so the last entry is the new one. Callers change this object directly, and
        // their changes land in the role's data.
        return skills[^1];
    }
}
