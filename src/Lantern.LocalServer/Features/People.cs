/*
 * Fills the peaceful places of the map with computer-run roles and keeps their skills and
 * equipment in step with their level. All creates them through Settle when the shared Crowd record
 * is still empty, and afterwards returns the stored ids. Whoever changes such a role's level need
 * not call Grow: the handler registered in Add compares UnlockLevel with Level and calls it when
 * they differ. Grow rebuilds everything that depends on the level, using Suits and Best to choose
 * the pieces and Forged to make them.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// The players whom the computer runs: heroes of all jobs who stand in the villages. They are made once, and grow with those who
/// take them along.
/// </summary>
static class People
{
    const int InEachVillage = 5;
    const int LevelStep = 2;
    const int ForgeStep = 4;
    const int UsualForge = 3;

    static readonly string[] names =
    [
        "青禾", "小满", "阿槐", "雨眠", "云起", "惊蛰", "竹影", "半夏", "听雪", "老周", "南枝", "桃夭", // Not translated.
        "阿笙", "墨白", "长安", "灯花", "十七", "白鹭", "糖葫芦", "江晚", "石头", "清明", "渔火", "团子", // Not translated.
        "山雀", "沉星", "半盏茶", "小鱼干", "踏歌", "拾光", "秋水", "不留行", "周小舟", "霜降", "阿九", "行路难", // Not translated.
        "折柳", "晚来风", "陆拾", "冬青", "谷雨", "柴门犬", "林下", "米酒", "忘带伞", "沈砚", "归鸿", "小寒", // Not translated.
    ];

    public static void Add(Routes routes) => routes.Derive<RoleData>((session, role) =>
    {
        // UnlockLevel serves as the mark of the level last grown to. Grow sets it equal to Level,
        // so the condition is false afterwards until the level changes again.
        if (IsOne(session) && role.StateData.UnlockLevel != role.StateData.Level)
            Grow(session);
    });

    public static List<long> All(Session session)
    {
        // The crowd is stored under the fixed key 0, not under a role's id, so every caller shares
        // it. An empty list means not settled yet. Callers get the stored list itself, so changing
        // it changes the crowd.
        var crowd = session.Get<Crowd>(0);
        if (crowd.Roles.Count == 0)
            Settle(session, crowd);
        return crowd.Roles;
    }

    /// <summary>Only they belong to no account.</summary>
    public static bool IsOne(Session session) => session.AccountId == session.RoleId;

    /// <summary>The next one on the way back from a place; a village's own is itself.</summary>
    public static MapNodeTemplate VillageOf(MapNodeTemplate place)
    {
        // Climbs to the parent while the place has turnValues. It stops at the first place without
        // them, or at the root if there is none.
        while (place.spawnDetail.turnValues.Count > 0 && place.rodeNode.parent is { } before)
            place = before;
        return place;
    }

    static void Settle(Session session, Crowd crowd)
    {
        var jobs = session.Data.jobTemplates.ToList();
        var taken = session.All<RoleData>().Select(static role => role.StateData.Name).ToHashSet();
        // Names that a stored role already bears are skipped. Once the queue is empty, the
        // remaining villages get nobody.
        var free = new Queue<string>(names.Where(name => !taken.Contains(name)));
        foreach (var village in session.Data.mapNodeTemplates.Where(static node => node.IsPeaceful))
            for (var i = 0; i < InEachVillage && free.TryDequeue(out var name); i++)
            {
                // The index is the size of the whole crowd, so jobs go on rotating from one
                // village to the next. With 3 jobs, the sixth role gets the job at 5 % 3 = 2.
                var id = NewRole.Make(session, name, jobs[crowd.Roles.Count % jobs.Count], village.index.Value);
                // Must be set before Grow, which reads it. A village unlocked at level 10 gets
                // roles of levels 10, 12, 14, 16 and 18.
                session.Get<RoleData>(id).StateData.Level = village.unlockLevel.Value + i * LevelStep;
                Grow(session.For(id));
                crowd.Roles.Add(id);
            }
    }

    /// <summary>Learns, and dresses in what is usual, for the level that he has reached.</summary>
    public static void Grow(Session session)
    {
        var state = session.Role.StateData;
        var job = session.Data.jobTemplates[state.JobId]!;
        state.UnlockLevel = state.Level;
        // Integer division: level 34 gives 34 / 10 + 1 = 4. Of the three attributes below, the one
        // matching the job's damage element gets 33 and the others 0.
        state.Constitution = state.Level / 10 + 1;
        state.Strength = PointsFor(DamageElementType.Melee);
        state.Dexterity = PointsFor(DamageElementType.Range);
        state.Intelligence = PointsFor(DamageElementType.Magic);
        session.Role.SkillData = new RoleSkillData
        {
            RoleSkillValues = { job.skillTemplates.Where(skill => skill.key.Value <= state.Level).Select(skill => Learned(session, skill.value)) },
            RoleJobValues = { new RoleJobValue { JobIndex = state.JobId, JobLevel = state.Level } },
        };
        // Starts from nothing worn, so pieces from the former level do not stay on. Each equipment
        // type then yields at most one piece.
        session.Role.RoleEquipmentData = new RoleEquipmentData();
        foreach (var choice in session.Data.equipmentTemplates.Where(piece => Suits(piece, job)).GroupBy(static piece => piece.equipmentType))
            if (Best(choice, state.Level) is { } piece)
                NewRole.Wear(session, Forged(session, piece));

        int PointsFor(DamageElementType element) => element == job.attackDamageElementType ? state.Level - 1 : 0;
    }

    static RoleSkillValue Learned(Session session, SkillTemplate skill)
    {
        // Counts the learn levels reached: with 1, 10 and 20, a role of level 15 has the skill at
        // 2. The clamp gives at least 1 even if none is reached.
        var reached = skill.learnLevels.Count(needed => needed.Value <= session.Role.StateData.Level);
        return NewRole.Learned(session, skill, Math.Clamp(reached, 1, SkillTemplate.TopLevel));
    }

    /// <summary>As far as it is safe and usual.</summary>
    static ItemData Forged(Session session, EquipmentTemplate piece)
    {
        // The lowest of three limits wins. Level 9 gives 9 / 4 = 2, and from level 12 on the cap
        // of 3 holds, unless the safe level for this equipment type is lower.
        var forge = Math.Min(Math.Min(session.Role.StateData.Level / ForgeStep, UsualForge), ItemUtil.safeForgeLevels[(int)piece.equipmentType]);
        return new ItemData { Id = session.NewId(), ItemIndex = piece.index.Value, ItemParam = 1, ItemExtraValue = forge, ItemExtraValue2 = forge };
    }

    /// <summary>Nobody goes without a weapon.</summary>
    static EquipmentTemplate? Best(IGrouping<EquipmentType, EquipmentTemplate> choice, int level) =>
        choice.Where(piece => piece.level.Value <= level).MaxBy(static piece => piece.level.Value)
        ?? (choice.Key == EquipmentType.MainHands ? choice.MinBy(static piece => piece.level.Value) : null);

    /// <summary>Plain pieces of his kind, and a weapon as his skills ask for it.</summary>
    static bool Suits(EquipmentTemplate piece, JobTemplate job) => IsPlain(piece) && job.Suits(piece) && piece.equipmentType switch
    {
        EquipmentType.Pet => false,
        EquipmentType.Hat or EquipmentType.Armor => piece.series is null || piece.armorType == job.attackDamageElementType switch
        {
            DamageElementType.Melee => ArmorType.Plate,
            DamageElementType.Range => ArmorType.Leather,
            _ => ArmorType.Cloth,
        },
        _ => true,
    };

    /// <summary>
    /// For a piece in a series only the forge stone counts, whatever its rarity; without a series
    /// it must be of normal rarity.
    /// </summary>
    static bool IsPlain(EquipmentTemplate piece) => piece.series is { } series ? series.forgeStone is not null : piece.rarity == Rarity.Normal;

    sealed class Crowd
    {
        public List<long> Roles = [];
    }
}
