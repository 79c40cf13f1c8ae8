namespace Lantern.LocalServer.Features;

/// <summary>
/// Skills have two levels: how far they are learned, which is paid for, and how far they are raised, which takes skill points. At
/// the top they can be advanced.
/// </summary>
static class Skills
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.RoleSkills, session => session.Role.SkillData);
        routes.On(Messages.SkillLearning, (session, skill) => Learn(session, skill.Value, Money.Souls));
        routes.On(Messages.SkillLearningForStones, (session, skill) => Learn(session, skill.Value, Money.SoulStones));
        routes.On(Messages.SkillBookLearning, (session, skill) => LearnByBook(session, (int)skill.Value));
        routes.On(Messages.SkillUpgrade, (session, skill) => Raise(session, Known(session, skill.Value)));
        routes.On(Messages.SkillSwitch, (session, skill) => Switch(Known(session, skill.Value)));
        routes.On(Messages.SkillAdvance, (session, skill) => Advance(session, Known(session, skill.Value)));
    }

    /// <summary>Learns the skill up to that level, as a book does that teaches it.</summary>
    public static void Teach(Session session, SkillTemplate template, int level)
    {
        var skill = Find(session, OfJob(session, template.index.Value));
        if (skill.SkillUnlockLevel >= level)
            throw new Refusal("已学习");
        skill.SkillUnlockLevel = level;
    }

    static void Learn(Session session, int index, Money money)
    {
        var template = OfJob(session, index);
        var skill = Find(session, template);
        if (template.skillBookUnlockOnly || skill.SkillUnlockLevel >= SkillTemplate.LearnedForMoney)
            throw new Refusal("需要秘籍");
        session.Pay(money, template.GetLearnCost(skill.SkillUnlockLevel));
        skill.SkillUnlockLevel++;
    }

    static void LearnByBook(Session session, int index)
    {
        var template = OfJob(session, index);
        var skill = Find(session, template);
        if (skill.SkillUnlockLevel >= SkillTemplate.TopLevel || (skill.SkillUnlockLevel < SkillTemplate.LearnedForMoney && !template.skillBookUnlockOnly))
            throw new Refusal("已学习");
        session.Pay(session.Data.itemTemplates[SkillTemplate.EmptyBook]!, 1);
        skill.SkillUnlockLevel++;
    }

    static void Raise(Session session, RoleSkillValue skill)
    {
        var needed = session.Data.skillTemplates[skill.SkillIndex]?.learnLevels.ElementAtOrDefault(skill.SkillLearnLevel).Value ?? 0;
        if (skill.SkillLearnLevel >= skill.SkillUnlockLevel)
            throw new Refusal("未学习");
        if (session.Role.StateData.UnlockLevel < needed)
            throw new Refusal("魂力不足");
        if (session.Role.SkillData.RoleSkillValues.Sum(static known => known.SkillLearnLevel) >= SkillTemplate.PointsPerLevel * session.Role.StateData.Level)
            throw new Refusal("技能点不足");
        skill.SkillLearnLevel++;
    }

    static void Switch(RoleSkillValue skill) => skill.SkillDisable = !skill.SkillDisable;

    static void Advance(Session session, RoleSkillValue skill)
    {
        var steps = session.Data.skillTemplates[skill.SkillIndex]?.skillAdvancedDetails.Count ?? 0;
        if (skill.SkillLearnLevel < SkillTemplate.TopLevel || skill.SkillAdvanceLevel >= Math.Min(steps, SkillTemplate.MostAdvances))
            throw new Refusal("已满级");
        var (stones, souls) = SkillTemplate.GetAdvanceCost(skill.SkillAdvanceLevel);
        session.Pay(Money.SoulStones, stones);
        session.Pay(Money.Souls, souls);
        skill.SkillAdvanceLevel++;
    }

    static SkillTemplate OfJob(Session session, int index) =>
        session.Data.jobTemplates[session.Role.StateData.JobId]?.skillTemplates.Find(skill => skill.value.index.Value == index)?.value
            ?? throw new Refusal("职业不符");

    static RoleSkillValue Known(Session session, int index) =>
        session.Role.SkillData.RoleSkillValues.FirstOrDefault(skill => skill.SkillIndex == index) ?? throw new Refusal("未学习");

    /// <summary>A new one is not learned yet.</summary>
    static RoleSkillValue Find(Session session, SkillTemplate template)
    {
        var skills = session.Role.SkillData.RoleSkillValues;
        if (skills.FirstOrDefault(skill => skill.SkillIndex == template.index.Value) is { } known)
            return known;
        skills.Add(NewRole.Learned(session, template, 0));
        return skills[^1];
    }
}
