namespace Lantern.LocalServer.Features;

/// <summary>How computer players level up, and what they learn and wear.</summary>
static partial class ComputerPlayers
{
    const int LevelsPerForgeLevel = 4;
    const int MaxForgeLevel = 3;

    /// <summary>Levels, and the hours of play in which a player who leaves the game running reaches them.</summary>
    static readonly double[] levels = [1, 5, 10, 20, 30, 40, 50, 60, 66], hoursToLevel = [0, 0.1, 1.2, 22, 96, 312, 816, 1488, 2088];

    /// <summary>Gives a computer player the usual attributes, skills and equipment for its level. Pieces that it has forged further stay as they are.</summary>
    public static void AdaptToLevel(Session session)
    {
        var state = session.Role.StateData;
        var job = session.Data.jobTemplates[state.JobId]!;
        state.UnlockLevel = SoulLevelAt(state.Level);
        state.Constitution = state.Level / 10 + 1;
        state.Strength = PointsFor(DamageElementType.Melee);
        state.Dexterity = PointsFor(DamageElementType.Range);
        state.Intelligence = PointsFor(DamageElementType.Magic);
        session.Role.SkillData = new RoleSkillData
        {
            RoleSkillValues = { job.skillTemplates.Where(skill => skill.key.Value <= state.Level).Select(skill => CreateSkill(session, skill.value)) },
            RoleJobValues = { new RoleJobValue { JobIndex = state.JobId, JobLevel = state.Level } },
        };
        var worn = session.Role.RoleEquipmentData.EquipmentValue.Select(static worn => worn.EquipmentData).ToList();
        session.Role.RoleEquipmentData = new RoleEquipmentData();
        foreach (var group in session.Data.equipmentTemplates.Where(piece => Suits(piece, job)).GroupBy(static piece => piece.equipmentType))
            if (FindBest(group, state.Level) is { } piece && CreateForged(session, piece) is var usual)
                NewRole.Wear(session, worn.Find(own => own.ItemIndex == usual.ItemIndex && own.ItemExtraValue > usual.ItemExtraValue) ?? usual);
        // Different for each role. Otherwise everyone of the same job and level would have the same hunter value in the rankings. The seed is squared, because
        // neighbouring seeds give similar numbers.
        Artifacts.GiveLevels(session, (int)(state.Level * (0.45f + 0.1f * new Random((int)(session.RoleId * session.RoleId)).NextSingle())));
        HunterValue.Refresh(session, session.Role);

        int PointsFor(DamageElementType element) => element == job.attackDamageElementType ? state.Level - 1 : 0;
    }

    static RoleSkillValue CreateSkill(Session session, SkillTemplate skill)
    {
        var skillLevel = skill.learnLevels.Count(needed => needed.Value <= session.Role.StateData.Level);
        return NewRole.CreateSkill(session, skill, Math.Clamp(skillLevel, 1, SkillTemplate.TopLevel));
    }

    /// <summary>Returns a computer player's soul level. It equals the level, but can't exceed what players can reach.</summary>
    static int SoulLevelAt(int level) => Math.Min(level, LevelTable.HighestSoulLevel);

    /// <summary>Returns the piece, forged as far as is safe and usual at the role's level.</summary>
    static ItemData CreateForged(Session session, EquipmentTemplate piece)
    {
        var level = Math.Min(Math.Min(session.Role.StateData.Level / LevelsPerForgeLevel, MaxForgeLevel), ItemUtil.safeForgeLevels[(int)piece.equipmentType]);
        return new ItemData { Id = session.NewId(), ItemIndex = piece.index.Value, ItemParam = 1, ItemExtraValue = level, ItemExtraValue2 = level };
    }

    /// <summary>Returns the best piece for the level. For weapons always returns one, even if its level is too high.</summary>
    static EquipmentTemplate? FindBest(IGrouping<EquipmentType, EquipmentTemplate> group, int level) =>
        group.Where(piece => piece.level.Value <= level).MaxBy(static piece => piece.level.Value)
        ?? (group.Key == EquipmentType.MainHands ? group.MinBy(static piece => piece.level.Value) : null);

    /// <summary>Returns whether computer players of this job wear the piece: only ordinary equipment, and weapons that fit their skills.</summary>
    static bool Suits(EquipmentTemplate piece, JobTemplate job) => IsOrdinary(piece) && job.Suits(piece) && piece.equipmentType switch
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

    static bool IsOrdinary(EquipmentTemplate piece) => piece.series is { } series ? series.forgeStone is not null : piece.rarity == Rarity.Normal;

    /// <summary>Raises a computer player's level as far as is usual in this many further hours of play.</summary>
    public static void GainLevels(Session person, double hours)
    {
        var state = person.Role.StateData;
        if (state.Level >= levels[^1])
            return;
        var oldLevel = state.Level + (double)state.Exp / LevelTable.GetLevelUpExp(state.Level);
        var newLevel = Interpolate(hoursToLevel, levels, Interpolate(levels, hoursToLevel, oldLevel) + hours);
        state.Level = (int)newLevel;
        state.Exp = (long)((newLevel - state.Level) * LevelTable.GetLevelUpExp(state.Level));
        if (state.Level > (int)oldLevel)
            AdaptToLevel(person);
    }

    /// <summary>Converts a value by linear interpolation: each number in <paramref name="from"/> corresponds to one in <paramref name="to"/>.</summary>
    public static double Interpolate(double[] from, double[] to, double value)
    {
        var next = Math.Min(from.Count(step => step <= value), from.Length - 1);
        return double.Lerp(to[next - 1], to[next], Math.Min(1, (value - from[next - 1]) / (from[next] - from[next - 1])));
    }
}
