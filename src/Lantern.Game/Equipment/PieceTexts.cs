using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Role;

namespace Lantern.Game.Equipment;

/// <summary>A stat in a table: its icon, name and value.</summary>
public sealed record PieceStat(string Icon, Color Color, string Name, string Value)
{
    /// <summary>Icon and colour of each group of stats.</summary>
    static readonly (string Icon, Color Color)[] groupIcons = [("crossed-swords", Theme.Amber), ("shield", Theme.Azure), ("magic-swirl", Theme.Violet),
        ("on-target", Theme.Jade)];

    public PieceStat(StateType stateType, string value) : this("", Theme.Paper, EnumUtil.GetInstance().Enum2Name(stateType), value) =>
        (Icon, Color) = groupIcons[UiResourcesManager.GetInstance().GetStateTypeTypeIndex(stateType)];
}

/// <summary>Texts about the stats of equipment, shared by its dialogs.</summary>
static class PieceTexts
{
    const string ActiveColor = "59C134";

    /// <summary>Returns the level of a piece of equipment, in red if it is too high for the hero.</summary>
    public static string Level(EquipmentTemplate piece) =>
        RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value < piece.level.Value ? $"<color=#f33>Lv.{piece.level}</color>" : $"Lv.{piece.level}";

    /// <summary>Returns the main stats, optionally the attack speed of a weapon, the rolled stats, and the stats from enchanting.</summary>
    public static IEnumerable<PieceStat> Stats(EquipmentTemplate piece, EncryptionItemData item, bool withSpeed = false) =>
    [
        .. MainStats(piece, ItemUtil.GetInstance().GetStateForgeLevel(piece, item.ItemExtraValue2)),
        .. withSpeed && piece.equipmentType == EquipmentType.MainHands
            ? [new PieceStat(StateType.AttackSpeed, ItemUtil.GetInstance().GetStateValueString(StateType.AttackSpeed, piece.mainAttackSpeed.Value))]
            : Array.Empty<PieceStat>(),
        .. item.ItemParam < 0 ? UnknownStats(piece) : SubStats(piece, item),
        .. ItemUtil.GetInstance().GetEnchantStates(piece.equipmentType, item.EnchantExp)
            .Select(static state =>
                new PieceStat(state.stateType, $"<color=#3bf>{ItemUtil.GetInstance().GetStateValueString(state.stateType, state.value)}</color>")),
    ];

    /// <summary>
    /// Returns the stats after a change, with both values where they differ. A piece can have the same stat twice, so each old line is compared only once.
    /// </summary>
    public static IEnumerable<PieceStat> Compare(IEnumerable<PieceStat> before, IEnumerable<PieceStat> after)
    {
        var oldLines = before.ToList();
        return after.Select(line => oldLines.Find(old => old.Name == line.Name) is { } old && oldLines.Remove(old) && old.Value != line.Value
            ? line with { Value = $"<color=#A7A08E>{old.Value} →</color> {line.Value}" }
            : line).ToList();
    }

    /// <summary>
    /// Returns the forge level that a repair restores with this forge experience, and the progress to the next level, as a fraction and as text.
    /// </summary>
    public static (int Level, float Share, string Text) ForgeExperience(EquipmentTemplate piece, long experience)
    {
        var util = ItemUtil.GetInstance();
        var level = util.GetRepairForgeLevel(piece, experience);
        var levelsAboveSafe = level - ItemUtil.safeForgeLevels[(int)piece.equipmentType];
        if (levelsAboveSafe >= ItemUtil.MaxLevelsAboveSafe)
            return (level, 1, $"EXP {experience:N0} 100%");
        var nextLevelExp = util.GetRepairGemCost(piece, levelsAboveSafe + 1);
        var progress = (float)experience / nextLevelExp;
        return (level, progress, $"EXP {experience:N0}/{nextLevelExp:N0} {progress:P1}");
    }

    /// <summary>Returns the bonuses of the sets that the piece belongs to. Worn pieces and active bonuses are highlighted.</summary>
    public static string SetBonuses(EquipmentTemplate piece, HashSet<int> wornIndexes) =>
        string.Join("\n\n", piece.equipmentSetTemplates.Select(set => SkillTexts.Lines(SetLines(set, wornIndexes))));

    public static IEnumerable<PieceStat> MainStats(EquipmentTemplate piece, int forgeLevel)
    {
        var util = ItemUtil.GetInstance();
        var isWeapon = piece.equipmentType == EquipmentType.MainHands;
        if (isWeapon)
            yield return new PieceStat(StateType.MaxAttack, util.GetAttackText(piece, forgeLevel)) { Name = Word("攻击力") };
        foreach (var main in piece.mainState)
            if (!isWeapon || main.stateType is not (StateType.MinAttack or StateType.MaxAttack))
                yield return new(main.stateType,
                    ItemUtil.Forged(util.GetStateValueString(main.stateType, util.GetMainState(main.fixedValue.Value, forgeLevel, isWeapon).Value), forgeLevel)
                    + util.GetForgeBonusText(main.fixedValue.Value, forgeLevel, isWeapon));
    }

    static IEnumerable<PieceStat> UnknownStats(EquipmentTemplate piece)
    {
        var util = ItemUtil.GetInstance();
        foreach (var sub in piece.subState)
            yield return new(sub.stateType, sub.extraValue.Value == 0 ? util.GetStateValueString(sub.stateType, sub.fixedValue.Value)
                : sub.fixedValue.Value > 0 ? util.GetStateMinValueString(sub.stateType, sub.fixedValue.Value)
                : util.GetStateValueString(sub.stateType));
        for (var i = 0; i < ItemUtil.MaxRandomStates(piece); i++)
            yield return new("question", Theme.MutedPaper, "???", "???");
    }

    /// <summary>Returns the rolled stats. They are struck through if the piece is broken, because it has lost them.</summary>
    static IEnumerable<PieceStat> SubStats(EquipmentTemplate piece, EncryptionItemData item) =>
        from state in ItemUtil.GetInstance().GetSubStates(piece, item.ItemParam)
        where state.value > 0
        let value = ItemUtil.GetInstance().GetStateValueString(state.stateType, state.value)
        select new PieceStat(state.stateType, item.IsBroken ? $"<s>{value}</s>" : value);

    static IEnumerable<string> SetLines(EquipmentSetTemplate set, HashSet<int> wornIndexes)
    {
        yield return $"<color=#{ActiveColor}>{set.GetName()}</color>";
        var wornCount = 0;
        foreach (var pieces in set.equipmentTemplateLists)
        {
            var names = $"- {string.Join('/', pieces.Select(static piece => piece.GetName()))}";
            var isWorn = pieces.Exists(piece => wornIndexes.Contains(piece.index.Value));
            wornCount += isWorn ? 1 : 0;
            yield return isWorn ? $"<color=#{ActiveColor}>{names}</color>" : names;
        }
        foreach (var value in set.equipmentSetValues)
        {
            var heading = Word($"[{value.setsNum}套装效果]");
            yield return wornCount >= value.setsNum ? $"\n<color=#{ActiveColor}>{heading}</color>" : $"\n{heading}";
            foreach (var state in value.stateDetails)
                yield return ItemUtil.GetInstance().GetStateString(state.key, state.value.Value);
            foreach (var skill in value.skillLevelDetails)
                yield return skill.key.GetDesc(skill.value.Value);
        }
    }
}
