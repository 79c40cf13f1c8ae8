namespace Lantern.LocalServer.Features;

/// <summary>
/// The players whom the computer runs: heroes of all jobs who stand in the villages. They are made once, and grow with those who
/// take them along.
/// </summary>
static class People
{
    const int InEachVillage = 5;
    const int LevelStep = 2;
    const int SkillStep = 15;
    const int ForgeStep = 12;

    static readonly string[] names =
    [
        "青禾", "小满", "阿槐", "雨眠", "云起", "惊蛰", "竹影", "半夏", "听雪", "老周", "南枝", "桃夭", // Not translated.
        "阿笙", "墨白", "长安", "灯花", "十七", "白鹭", "糖葫芦", "江晚", "石头", "清明", "渔火", "团子", // Not translated.
        "山雀", "沉星", "半盏茶", "小鱼干", "踏歌", "拾光", "秋水", "不留行", "周小舟", "霜降", "阿九", "行路难", // Not translated.
        "折柳", "晚来风", "陆拾", "冬青", "谷雨", "柴门犬", "林下", "米酒", "忘带伞", "沈砚", "归鸿", "小寒", // Not translated.
    ];

    public static void Add(Routes routes) => routes.Derive<RoleData>((session, role) =>
    {
        if (IsOne(session) && role.StateData.UnlockLevel != role.StateData.Level)
            Grow(session);
    });

    public static List<long> All(Session session)
    {
        var crowd = session.Get<Crowd>(0);
        if (crowd.Roles.Count == 0)
            Settle(session, crowd);
        return crowd.Roles;
    }

    /// <summary>Only they belong to no account.</summary>
    public static bool IsOne(Session session) => session.AccountId == session.RoleId;

    static void Settle(Session session, Crowd crowd)
    {
        var jobs = session.Data.jobTemplates.ToList();
        var taken = session.All<RoleData>().Select(static role => role.StateData.Name).ToHashSet();
        var free = new Queue<string>(names.Where(name => !taken.Contains(name)));
        foreach (var village in session.Data.mapNodeTemplates.Where(static node => node.spawnDetail.turnValues.Count == 0))
            for (var i = 0; i < InEachVillage && free.TryDequeue(out var name); i++)
            {
                var id = NewRole.Make(session, name, jobs[crowd.Roles.Count % jobs.Count], village.index.Value);
                session.Get<RoleData>(id).StateData.Level = village.unlockLevel.Value + i * LevelStep;
                Grow(session.For(id));
                crowd.Roles.Add(id);
            }
    }

    /// <summary>Learns, and dresses in the best that there is, for the level that he has reached.</summary>
    static void Grow(Session session)
    {
        var state = session.Role.StateData;
        var job = session.Data.jobTemplates[state.JobId]!;
        state.UnlockLevel = state.Level;
        state.Constitution = state.Mana = state.Level / 10 + 1;
        state.Strength = state.Dexterity = state.Intelligence = (state.Level - 1) / 3;
        session.Role.SkillData = new RoleSkillData
        {
            RoleSkillValues = { job.skillTemplates.Where(skill => skill.key.Value <= state.Level)
                .Select(skill => NewRole.Learned(session, skill.value, Math.Min(skill.value.maxLevel.Value, 1 + state.Level / SkillStep))) },
            RoleJobValues = { new RoleJobValue { JobIndex = state.JobId, JobLevel = state.Level } },
        };
        session.Role.RoleEquipmentData = new RoleEquipmentData();
        foreach (var choice in session.Data.equipmentTemplates.Where(piece => Suits(piece, job)).GroupBy(static piece => piece.equipmentType))
            if (Best(choice, state.Level) is { } piece)
                NewRole.Wear(session, new ItemData
                {
                    Id = session.NewId(),
                    ItemIndex = piece.index.Value,
                    ItemParam = 1,
                    ItemExtraValue = state.Level / ForgeStep,
                    ItemExtraValue2 = state.Level / ForgeStep,
                });
    }

    /// <summary>Nobody goes without a weapon.</summary>
    static EquipmentTemplate? Best(IGrouping<EquipmentType, EquipmentTemplate> choice, int level) =>
        choice.Where(piece => piece.level.Value <= level).MaxBy(static piece => (piece.level.Value, piece.rarity))
        ?? (choice.Key == EquipmentType.MainHands ? choice.MinBy(static piece => piece.level.Value) : null);

    /// <summary>A weapon as his skills ask for it; nothing that only money buys.</summary>
    static bool Suits(EquipmentTemplate piece, JobTemplate job) => piece.rarity < Rarity.Special && piece.equipmentType switch
    {
        EquipmentType.MainHands => piece.attackDamageElementType == job.attackDamageElementType
            && Allowed(job, static skill => skill.weaponTypes, piece.weaponType),
        EquipmentType.SubHands => Allowed(job, static skill => skill.subHandsTypes, piece.subHandsType),
        EquipmentType.Pet => false,
        _ => true,
    };

    static bool Allowed<T>(JobTemplate job, Func<SkillTemplate, T[]> wanted, T type)
    {
        var types = job.skillTemplates.SelectMany(skill => wanted(skill.value)).ToHashSet();
        return types.Count == 0 || types.Contains(type);
    }

    sealed class Crowd
    {
        public List<long> Roles = [];
    }
}
