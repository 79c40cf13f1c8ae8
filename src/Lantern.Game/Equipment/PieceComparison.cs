using Lantern.Game.Role;

namespace Lantern.Game.Equipment;

/// <summary>Compares a piece of equipment with the one that the hero wears in the same slot.</summary>
static class PieceComparison
{
    const string BetterColor = "59C134", BetterLaterColor = "A7A08E", WorseColor = "D9533F";

    /// <summary>Power gain that is reported for a piece with better stats, but no more power than the worn one.</summary>
    const float SlightGain = 0.01f;

    /// <summary>
    /// Returns an arrow for a better or worse piece. The text is empty if it is neither, or if the hero wears it. The arrow for a better piece is grey if the
    /// hero's level is still too low for it.
    /// </summary>
    public static string Arrow(EquipmentTemplate piece, EncryptionItemData item) => GainOf(piece, item) switch
    {
        > 0 => $"<color=#{GainColor(piece)}>▲</color>",
        < 0 => $"<color=#{WorseColor}>▼</color>",
        _ => "",
    };

    /// <summary>Returns an arrow with the power that the hero would gain or lose. A change that would round to 0 has an arrow without a number.</summary>
    public static string GainArrow(EquipmentTemplate piece, EncryptionItemData item) => GainOf(piece, item) switch
    {
        >= 0.5f and var more => $"<color=#{GainColor(piece)}>▲{more:N0}</color>",
        <= -0.5f and var less => $"<color=#{WorseColor}>▼{-less:N0}</color>",
        _ => Arrow(piece, item),
    };

    /// <summary>Returns the power of a piece as text. It is at least 1.</summary>
    public static string PowerText(EquipmentTemplate piece, EncryptionItemData item) => $"{Word("战力")} {Math.Max(1, PowerOf(piece, item)):N0}";

    /// <summary>Returns whether the item is better than the worn one, and the hero's level is high enough for it.</summary>
    public static bool IsUpgrade(EncryptionItemData item) => GainOf(item) > 0 && IsLevelEnough(FindTemplate(item)!);

    /// <summary>Returns whether a piece is better than the worn one, and the hero's level is high enough for it.</summary>
    public static bool IsUpgrade(EquipmentTemplate piece) => GainOf(piece, new()) > 0 && IsLevelEnough(piece);

    /// <summary>
    /// Returns the power that the hero would gain or lose with a piece, even if the hero's level is still too low for it. A piece that doesn't suit the hero's
    /// job, or doesn't have better stats than the worn one, is never a gain. A piece with a better main stat is never a loss. If the worn piece doesn't suit
    /// the job, the slot counts as empty.
    /// </summary>
    public static float GainOf(EquipmentTemplate piece, EncryptionItemData item)
    {
        var worn = RoleEquipmentManager.GetInstance().Find(piece.equipmentType);
        if (worn?.Id == item.Id)
            return 0;
        if (worn is null || FindTemplate(worn) is not { } wornTemplate || IsUnsuitable(wornTemplate))
            return IsUnsuitable(piece) ? 0 : PowerOf(piece, item);
        var (gain, changes) = (PowerOf(piece, item) - PowerOf(wornTemplate, worn), StatChanges(piece, item, wornTemplate, worn));
        if (!IsUnsuitable(piece) && HasBetterStats(piece, changes, gain))
            return Math.Max(SlightGain, gain);
        return MainChange(piece, changes) <= 0 && changes.Values.Any(static change => change < 0) ? Math.Min(0, gain) : 0;
    }

    /// <summary>Returns the power that the hero would gain or lose with an item; 0 if it isn't equipment.</summary>
    public static float GainOf(EncryptionItemData item) => item.ItemType == (int)ItemType.Equipment && FindTemplate(item) is { } piece && RoleLevel > 0
        ? GainOf(piece, item)
        : 0;

    /// <summary>Returns whether the piece doesn't suit the hero's job.</summary>
    public static bool IsUnsuitable(EquipmentTemplate piece) => RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
        && ScriptObjectManager.GetInstance().GetJobTemplate(role.job.Value)?.Suits(piece) == false;

    /// <summary>
    /// Lists the stats and enchanted skills that differ, gains first. Unidentified stats are ignored. Empty if the hero wears this piece, or nothing in its
    /// slot.
    /// </summary>
    public static string Text(EquipmentTemplate piece, EncryptionItemData item)
    {
        if (RoleEquipmentManager.GetInstance().Find(piece.equipmentType) is not { } worn || worn.Id == item.Id || FindTemplate(worn) is not { } wornTemplate)
            return "";
        var stats = StatChanges(piece, item, wornTemplate, worn).Where(static change => change.Value != 0).ToLookup(static change => change.Value > 0,
            static change => TextOf(change.Key, change.Value));
        return string.Join('\n',
        [
            .. stats[true].Concat(SkillsOnlyIn(item, worn)).Select(static gain => $"<color=#{BetterColor}>▲ {gain}</color>"),
            .. stats[false].Concat(SkillsOnlyIn(worn, item)).Select(static loss => $"<color=#{WorseColor}>▼ {loss}</color>"),
        ]);
    }

    static bool IsLevelEnough(EquipmentTemplate piece) => piece.level.Value <= RoleLevel;

    static string GainColor(EquipmentTemplate piece) => IsLevelEnough(piece) ? BetterColor : BetterLaterColor;

    static int RoleLevel => RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0;

    /// <summary>
    /// Returns whether the piece has better stats: some stat is higher, its main stat isn't lower, and either its power is higher or no stat is lower. Power
    /// alone isn't enough, because it includes the level of the piece.
    /// </summary>
    static bool HasBetterStats(EquipmentTemplate piece, Dictionary<StateType, int> changes, float gain) => MainChange(piece, changes) >= 0
        && changes.Values.Any(static change => change > 0) && (gain > 0 || changes.Values.All(static change => change >= 0));

    /// <summary>Returns by how much the main stat changes. A weapon has two main stats: its minimum and maximum attack.</summary>
    static int MainChange(EquipmentTemplate piece, Dictionary<StateType, int> changes) =>
        piece.mainState.Take(piece.equipmentType == EquipmentType.MainHands ? 2 : 1).Sum(main => changes.GetValueOrDefault(main.stateType));

    static Dictionary<StateType, int> StatChanges(EquipmentTemplate piece, EncryptionItemData item, EquipmentTemplate otherPiece, EncryptionItemData other)
    {
        var changes = StatsOf(piece, item);
        foreach (var (stateType, value) in StatsOf(otherPiece, other))
            changes[stateType] = changes.GetValueOrDefault(stateType) - value;
        return changes;
    }

    /// <summary>Returns the enchanted skills that only the first piece has.</summary>
    static IEnumerable<string> SkillsOnlyIn(EncryptionItemData item, EncryptionItemData other)
    {
        var util = ItemUtil.GetInstance();
        return util.GetEnchantedSkills(item.ItemExtraValue3).Except(util.GetEnchantedSkills(other.ItemExtraValue3))
            .Select(static entry => $"{entry.skill.GetName()} Lv.{entry.level}");
    }

    static string TextOf(StateType stateType, int value) =>
        $"{EnumUtil.GetInstance().Enum2Name(stateType)} {(value > 0 ? "+" : "")}{ItemUtil.GetInstance().GetStateValueString(stateType, value)}";

    static Dictionary<StateType, int> StatsOf(EquipmentTemplate piece, EncryptionItemData item)
    {
        var util = ItemUtil.GetInstance();
        // The stats of an unidentified piece are unknown. As a broken piece, it only counts with its main stats.
        var itemWithKnownStats = item.ItemParam >= 0 ? item : new EncryptionItemData { ItemExtraValue2 = item.ItemExtraValue2, IsBroken = true };
        var stats = new Dictionary<StateType, int>();
        if (piece.equipmentType == EquipmentType.MainHands)
        {
            Add(StateType.AttackSpeed, piece.mainAttackSpeed.Value);
            foreach (var attack in piece.mainState.Where(static main => main.stateType is StateType.MinAttack or StateType.MaxAttack))
                Add(attack.stateType, (int)util.GetForgeValue(attack.fixedValue.Value, util.GetStateForgeLevel(piece, item.ItemExtraValue2)));
        }
        foreach (var (stateType, value) in util.GetEquipmentState(piece, itemWithKnownStats)
            .Concat(util.GetEnchantStates(piece.equipmentType, item.EnchantExp)))
            Add(stateType, value);
        return stats;

        void Add(StateType stateType, int value) => stats[stateType] = stats.GetValueOrDefault(stateType) + value;
    }

    static float PowerOf(EquipmentTemplate piece, EncryptionItemData item) =>
        ItemUtil.GetInstance().GetAttackPower(piece, item.ItemExtraValue2, item.EnchantExp);

    static EquipmentTemplate? FindTemplate(EncryptionItemData item) => ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex);
}

/// <summary>Shows how a piece differs from the one that the hero wears.</summary>
sealed class ComparisonView : Component
{
    Label txWorn = null!;
    Label txChanges = null!;

    public void Show(EquipmentTemplate piece, EncryptionItemData item)
    {
        txChanges.Text = PieceComparison.Text(piece, item);
        Node.Active = txChanges.Text != "";
        if (Node.Active && RoleEquipmentManager.GetInstance().Find(piece.equipmentType) is { } worn
            && ItemUtil.GetInstance().FindTemplate(worn) is EquipmentTemplate wornPiece)
            txWorn.Text = $"{Word("对比佩戴中的")} {wornPiece.GetRarityName()} {ItemUtil.GetInstance().GetForgeTitleText(wornPiece, worn)}";
    }

    protected override Node Build() => Card(txWorn = Muted("", Theme.SmallText), txChanges = Text("", 26));
}
