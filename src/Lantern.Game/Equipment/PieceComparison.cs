using Lantern.Game.Role;

namespace Lantern.Game.Equipment;

/// <summary>What the hero would gain and lose with a piece in place of the one that he wears.</summary>
static class PieceComparison
{
    const string Better = "59C134", Worse = "D9533F";

    /// <summary>What counts as gained with a piece that does more, though it has less power.</summary>
    const float Slight = 0.01f;

    /// <summary>An arrow that says whether it is stronger or weaker; nothing while it is neither, or the hero wears it.</summary>
    public static string Arrow(EquipmentTemplate piece, EncryptionItemData item) => GainOf(piece, item) switch
    {
        > 0 => $"<color=#{Better}>▲</color>",
        < 0 => $"<color=#{Worse}>▼</color>",
        _ => "",
    };

    /// <summary>With the power that the hero would gain or lose.</summary>
    public static string Gain(EquipmentTemplate piece, EncryptionItemData item) => GainOf(piece, item) switch
    {
        >= 0.5f and var more => $"<color=#{Better}>▲{more:N0}</color>",
        <= -0.5f and var less => $"<color=#{Worse}>▼{-less:N0}</color>",
        _ => "",
    };

    /// <summary>How strong a piece is. No piece is worth nothing.</summary>
    public static string Power(EquipmentTemplate piece, EncryptionItemData item) => $"{Word("战力")} {Math.Max(1, PowerOf(piece, item)):N0}";

    /// <summary>Whether the hero would be stronger with it, now.</summary>
    public static bool IsUpgrade(EncryptionItemData item) => GainOf(item) > 0 && TemplateOf(item)!.level.Value <= RoleLevel;

    /// <summary>
    /// The power that he would gain or lose, at whichever level he can wear it. What his job can't fight with never makes him stronger, and worn
    /// it is as good as nothing.
    /// </summary>
    public static float GainOf(EquipmentTemplate piece, EncryptionItemData item)
    {
        var worn = RoleEquipmentManager.GetInstance().Find(piece.equipmentType);
        if (worn?.Id == item.Id)
            return 0;
        if (worn is null || TemplateOf(worn) is not { } wornPiece || IsOfNoUse(wornPiece))
            return IsOfNoUse(piece) ? 0 : PowerOf(piece, item);
        var (gain, changes) = (PowerOf(piece, item) - PowerOf(wornPiece, worn), Changes(piece, item, wornPiece, worn));
        if (!IsOfNoUse(piece) && DoesMore(piece, changes, gain))
            return Math.Max(Slight, gain);
        return changes.Values.Any(static change => change < 0) ? Math.Min(0, gain) : 0;
    }

    /// <summary>The same for anything that he carries.</summary>
    public static float GainOf(EncryptionItemData item) => item.ItemType == (int)ItemType.Equipment && TemplateOf(item) is { } piece && RoleLevel > 0
        ? GainOf(piece, item)
        : 0;

    /// <summary>His job fights badly with it.</summary>
    public static bool IsOfNoUse(EquipmentTemplate piece) => RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
        && ScriptObjectManager.GetInstance().GetJobTemplate(role.job.Value)?.Suits(piece) == false;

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

    static int RoleLevel => RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0;

    /// <summary>It gives more of what both are there for, or has all that the worn one has: power alone counts the level, too.</summary>
    static bool DoesMore(EquipmentTemplate piece, Dictionary<StateType, int> changes, float gain)
    {
        // A weapon's attack has two ends.
        var main = piece.mainState.Take(piece.equipmentType == EquipmentType.MainHands ? 2 : 1).Sum(main => changes.GetValueOrDefault(main.stateType));
        return main >= 0 && changes.Values.Any(static change => change > 0) && (gain > 0 || gain < 0 && changes.Values.All(static change => change >= 0));
    }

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
        txChanges.Text = PieceComparison.Text(piece, item);
        Node.Active = txChanges.Text != "";
        if (Node.Active && RoleEquipmentManager.GetInstance().Find(piece.equipmentType) is { } worn)
            txWorn.Text = $"{Word("与佩戴中的相比")} {ItemUtil.GetInstance().Find(worn)?.GetRarityName()}"
                + (worn.ItemExtraValue2 > 0 ? $" +{worn.ItemExtraValue2}" : "");
    }

    protected override Node Build() => Card(txWorn = Muted("", Theme.SmallText), txChanges = Text("", 26));
}
