using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.Equipment;

/// <summary>What the hero would gain and lose with a piece in place of the one that he wears.</summary>
static class PieceComparison
{
    const string Better = "59C134", Worse = "D9533F";

    /// <summary>What counts as gained with a piece that does more, though it has less power.</summary>
    const float Slight = 0.01f;

    /// <summary>An arrow that says whether it is stronger or weaker; nothing while it is neither, or the hero wears it.</summary>
    public static string Arrow(EquipmentTemplate piece, EncryptionItemData item) => Arrow(Judge(piece, item).Gain);

    /// <summary>That of a new one from a shop.</summary>
    public static string Arrow(EquipmentTemplate piece) => Arrow(GainOf(piece));

    static string Arrow(float gain) => gain switch
    {
        > 0 => $"<color=#{Better}>▲</color>",
        < 0 => $"<color=#{Worse}>▼</color>",
        _ => "",
    };

    /// <summary>With the power that the hero would gain or lose.</summary>
    public static string Gain(EquipmentTemplate piece, EncryptionItemData item) => Judge(piece, item).Gain switch
    {
        >= 0.5f and var more => $"<color=#{Better}>▲{more:N0}</color>",
        <= -0.5f and var less => $"<color=#{Worse}>▼{-less:N0}</color>",
        _ => "",
    };

    /// <summary>How strong a piece is. No piece is worth nothing.</summary>
    public static string Power(EquipmentTemplate piece, EncryptionItemData item) => $"{Word("战力")} {Math.Max(1, PowerOf(piece, item)):N0}";

    /// <summary>Whether the hero would be stronger with it, now.</summary>
    public static bool IsUpgrade(EncryptionItemData item) => GainOf(item) > 0 && TemplateOf(item)!.level.Value <= RoleLevel;

    /// <summary>The power that he would gain, at whichever level he can wear it.</summary>
    public static float GainOf(EncryptionItemData item) => item.ItemType == (int)ItemType.Equipment && TemplateOf(item) is { } piece && RoleLevel > 0
        ? Judge(piece, item).Gain
        : 0;

    /// <summary>The power that a new one from a shop would give him, beyond what he wears and carries already.</summary>
    public static float GainOf(EquipmentTemplate piece)
    {
        var gain = Judge(piece, new()).Gain;
        return gain <= Slight ? Math.Min(0, gain) : Math.Max(0, gain - Bag.Where(item => IsInPlaceOf(item, piece)).Select(GainOf).Append(0).Max());
    }

    /// <summary>His job fights badly with it.</summary>
    public static bool IsOfNoUse(EquipmentTemplate piece) => RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
        && ScriptObjectManager.GetInstance().GetJobTemplate(role.job.Value)?.Suits(piece) == false;

    /// <summary>The piece as it is, or as it will be where only forging makes it the better one.</summary>
    public static EncryptionItemData AtItsBest(EquipmentTemplate piece, EncryptionItemData item) => Judge(piece, item).Best;

    /// <summary>Each stat and enchanted skill that differs, gains first. Nothing where nothing is worn. What nobody knows yet doesn't count.</summary>
    public static string Text(EquipmentTemplate piece, EncryptionItemData item)
    {
        if (RoleEquipmentManager.GetInstance().Find(piece.equipmentType) is not { } worn || worn.Id == item.Id || TemplateOf(worn) is not { } wornPiece)
            return "";
        var stats = Changes(piece, item, wornPiece, worn).Where(static change => change.Value != 0).ToLookup(static change => change.Value > 0,
            static change => TextOf(change.Key, change.Value));
        return string.Join('\n',
        [
            .. stats[true].Concat(Enchanted(item, worn)).Select(static more => $"<color=#{Better}>▲ {more}</color>"),
            .. stats[false].Concat(Enchanted(worn, item)).Select(static less => $"<color=#{Worse}>▼ {less}</color>"),
        ]);
    }

    static IReadOnlyList<EncryptionItemData> Bag => RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData();

    static int RoleLevel => RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0;

    /// <summary>He can wear it by the time when he can wear the other.</summary>
    static bool IsInPlaceOf(EncryptionItemData item, EquipmentTemplate piece) => TemplateOf(item) is { } carried
        && carried.equipmentType == piece.equipmentType && carried.level.Value <= Math.Max(piece.level.Value, RoleLevel);

    /// <summary>
    /// The one judgement behind every arrow, dot and advice. What his job can't fight with never makes the hero stronger, and worn it is as good
    /// as nothing. A simpler piece isn't worth it while something else in the bag would take its place at once: he would change them in a circle.
    /// </summary>
    static (float Gain, EncryptionItemData Best) Judge(EquipmentTemplate piece, EncryptionItemData item)
    {
        var worn = RoleEquipmentManager.GetInstance().Find(piece.equipmentType);
        if (worn?.Id == item.Id)
            return (0, item);
        if (worn is null || TemplateOf(worn) is not { } wornPiece || IsOfNoUse(wornPiece))
            return (IsOfNoUse(piece) ? 0 : PowerOf(piece, item), item);
        if (BestAgainst(piece, item, wornPiece, worn) is { } best && !(IsSimpler(piece, wornPiece) && Bag.Any(other =>
            IsInPlaceOf(other, piece) && BestAgainst(TemplateOf(other)!, other, piece, item) is not null)))
            return (Math.Max(Slight, PowerOf(piece, best) - PowerOf(worn)), best);
        var doesLess = Changes(piece, item, wornPiece, worn).Values.Any(static change => change < 0);
        return (doesLess ? Math.Min(0, PowerOf(piece, item) - PowerOf(worn)) : 0, item);
    }

    /// <summary>As what it is better than the other one: as it is, or forged where that is the cheaper way. Nothing when it isn't.</summary>
    static EncryptionItemData? BestAgainst(EquipmentTemplate piece, EncryptionItemData item, EquipmentTemplate otherPiece, EncryptionItemData other)
    {
        if (IsOfNoUse(piece))
            return null;
        if (DoesMore(piece, item, otherPiece, other))
            return GrowsCheaper(otherPiece, other, piece, item) ? null : item;
        return GrowsCheaper(piece, item, otherPiece, other) ? Forged(piece, item) : null;
    }

    /// <summary>
    /// A simpler piece may give more of what both are there for, whatever its power, or have all that this one has. Of what differs in nothing
    /// neither does more.
    /// </summary>
    static bool DoesMore(EquipmentTemplate piece, EncryptionItemData item, EquipmentTemplate otherPiece, EncryptionItemData other)
    {
        var changes = Changes(piece, item, otherPiece, other);
        // A weapon's attack has two ends.
        var main = piece.mainState.Take(piece.equipmentType == EquipmentType.MainHands ? 2 : 1).Sum(main => changes.GetValueOrDefault(main.stateType));
        if (main < 0 || changes.Values.All(static change => change <= 0))
            return false;
        var gain = PowerOf(piece, item) - PowerOf(otherPiece, other);
        return gain > 0 || gain < 0 && changes.Values.All(static change => change >= 0);
    }

    /// <summary>
    /// Whether forging makes this one, which does less as it is, the better one at no higher price: after one step of each, or where the simpler
    /// one is at its end, with all the stones that there are.
    /// </summary>
    static bool GrowsCheaper(EquipmentTemplate piece, EncryptionItemData item, EquipmentTemplate simpler, EncryptionItemData other) =>
        IsSimpler(simpler, piece) && Forged(simpler, other, 1) is var next
            && DoesMore(piece, Forged(piece, item, next == other ? int.MaxValue : 1), simpler, next);

    /// <summary>Both as they come.</summary>
    static bool IsSimpler(EquipmentTemplate piece, EquipmentTemplate other) => PowerOf(piece, new()) < PowerOf(other, new());

    /// <summary>
    /// With the stones that the hero carries, as far as that can't fail. The weapon, and what else is forged before it, takes its own first.
    /// </summary>
    static EncryptionItemData Forged(EquipmentTemplate piece, EncryptionItemData item, int mostSteps = int.MaxValue)
    {
        var steps = !item.IsBroken && piece.defaultForgeLevel.Value <= 0 && ItemUtil.GetForgeMaterial(piece) is { } stone
            ? Math.Max(0, RoleInventoryManager.GetInstance().GetCarriedItemNum(stone) - StonesBefore(piece.equipmentType, stone))
                / ItemUtil.forgeNumber[(int)piece.equipmentType]
            : 0;
        var level = Math.Min(item.ItemExtraValue + Math.Min(steps, mostSteps), ItemUtil.safeForgeLevels[(int)piece.equipmentType]);
        return level > item.ItemExtraValue2 ? EncryptionUtils.GetInstance().Preview(item, copy => copy.ItemExtraValue2 = level) : item;
    }

    static int StonesBefore(EquipmentType slot, ItemTemplate stone) => RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Sum(worn =>
        TemplateOf(worn) is { } piece && piece.equipmentType < slot && ItemUtil.GetForgeMaterial(piece) == stone
            ? Math.Max(0, ItemUtil.safeForgeLevels[(int)piece.equipmentType] - worn.ItemExtraValue) * ItemUtil.forgeNumber[(int)piece.equipmentType]
            : 0);

    static Dictionary<StateType, int> Changes(EquipmentTemplate piece, EncryptionItemData item, EquipmentTemplate otherPiece, EncryptionItemData other)
    {
        var changes = Sum(piece, item);
        foreach (var (stateType, value) in Sum(otherPiece, other))
            changes[stateType] = changes.GetValueOrDefault(stateType) - value;
        return changes;
    }

    /// <summary>The skills that only the first one is enchanted with.</summary>
    static IEnumerable<string> Enchanted(EncryptionItemData item, EncryptionItemData other)
    {
        var util = ItemUtil.GetInstance();
        return util.GetEnchantedSkills(item.ItemExtraValue3).Except(util.GetEnchantedSkills(other.ItemExtraValue3))
            .Select(static known => $"{known.skill.GetName()} Lv.{known.level}");
    }

    static string TextOf(StateType stateType, int value) =>
        $"{EnumUtil.GetInstance().Enum2Name(stateType)} {(value > 0 ? "+" : "")}{ItemUtil.GetInstance().GetStateValueString(stateType, value)}";

    static Dictionary<StateType, int> Sum(EquipmentTemplate piece, EncryptionItemData item)
    {
        var util = ItemUtil.GetInstance();
        var known = item.ItemParam >= 0 ? item : new EncryptionItemData { ItemExtraValue2 = item.ItemExtraValue2, IsBroken = true };
        var sum = new Dictionary<StateType, int>();
        if (piece.equipmentType == EquipmentType.MainHands)
        {
            Add(StateType.AttackSpeed, piece.mainAttackSpeed.Value);
            foreach (var attack in piece.mainState.Where(static main => main.stateType is StateType.MinAttack or StateType.MaxAttack))
                Add(attack.stateType, (int)util.GetForgeValue(attack.fixedValue.Value, util.GetStateForgeLevel(piece, item.ItemExtraValue2)));
        }
        foreach (var (stateType, value) in util.GetEquipmentState(piece, known).Concat(util.GetEnchantStates(piece.equipmentType, item.EnchantExp)))
            Add(stateType, value);
        return sum;

        void Add(StateType stateType, int value) => sum[stateType] = sum.GetValueOrDefault(stateType) + value;
    }

    static float PowerOf(EncryptionItemData? item) => item is not null && TemplateOf(item) is { } piece ? PowerOf(piece, item) : 0;

    static float PowerOf(EquipmentTemplate piece, EncryptionItemData item) =>
        ItemUtil.GetInstance().GetAttackPower(piece, item.ItemExtraValue2, item.EnchantExp);

    static EquipmentTemplate? TemplateOf(EncryptionItemData item) => ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex);
}

/// <summary>Better and worse at a glance, beside a piece that the hero doesn't wear.</summary>
sealed class ComparisonView : Component
{
    Label txWorn = null!;
    Label txChanges = null!;

    public void Show(EquipmentTemplate piece, EncryptionItemData item)
    {
        var shown = PieceComparison.AtItsBest(piece, item);
        txChanges.Text = PieceComparison.Text(piece, shown);
        Node.Active = txChanges.Text != "";
        if (Node.Active && RoleEquipmentManager.GetInstance().Find(piece.equipmentType) is { } worn)
            txWorn.Text = (shown == item ? "" : $"{Word("强化")} +{shown.ItemExtraValue2} · ")
                + $"{Word("与佩戴中的相比")} {ItemUtil.GetInstance().Find(worn)?.GetRarityName()}"
                + (worn.ItemExtraValue2 > 0 ? $" +{worn.ItemExtraValue2}" : "");
    }

    protected override Node Build() => Card(txWorn = Muted("", Theme.SmallText), txChanges = Text("", 26));
}
