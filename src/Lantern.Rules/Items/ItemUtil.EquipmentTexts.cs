namespace Lantern.Rules.Items;

/// <summary>Parts that the description of an item leaves out.</summary>
[Flags]
public enum ItemDialogSettings
{
    Default = 0,
    HideEnchant = 1,
    HideBroken = 2,
    HideBinding = 4,
    HideHunterValue = 8,
    HideLevelRequire = 16,
}

public sealed partial class ItemUtil
{
    /// <summary>Returns the stats and properties of a piece, one per line.</summary>
    public string GetEquipmentStateString(
        EquipmentTemplate equipmentTemplate, int forgeLevel, int param, bool isBroken, bool isBinding, long enchantExp,
        ItemDialogSettings settings = ItemDialogSettings.Default)
    {
        List<string> lines =
        [
            .. MainStatLines(equipmentTemplate, GetStateForgeLevel(equipmentTemplate, forgeLevel)),
            .. param < 1 ? UnknownStatLines(equipmentTemplate) : SubStatLines(equipmentTemplate, param, isBroken),
            equipmentTemplate.GetDescString(static _ => ""),
        ];
        if (!settings.HasFlag(ItemDialogSettings.HideEnchant) && equipmentTemplate.rarity > Rarity.Normal)
            lines.AddRange(EnchantLines(enchantExp));
        if (!settings.HasFlag(ItemDialogSettings.HideBinding) && (equipmentTemplate.cantTrade || isBinding))
            lines.Add(Tag("ccc", equipmentTemplate.cantTrade ? Word("不可交易") : Word("已绑定")));
        if (!settings.HasFlag(ItemDialogSettings.HideBroken) && isBroken)
            lines.Add(Tag("f33", Word("已损坏")));
        if (equipmentTemplate.defaultForgeLevel.Value > 0)
            lines.Add(Tag("f33", Word("不可强化")));
        return string.Join('\n', lines.Where(static line => line != "")).Trim();
    }

    /// <summary>Returns the forge level to show behind a piece's name, and the highest level reached if it is higher.</summary>
    public string GetForgeTitleText(EquipmentTemplate equipmentTemplate, EncryptionItemData item)
    {
        var (current, highest, fixedLevel) = (item.ItemExtraValue, item.ItemExtraValue2, equipmentTemplate.defaultForgeLevel.Value);
        return current == 0 && highest == 0 && fixedLevel == 0 ? ""
            : fixedLevel > highest || highest == 0 ? $"+{Math.Max(fixedLevel, 0)}"
            : current < highest ? $"+{current}|{highest}"
            : $"+{current}";
    }

    /// <summary>Returns the forge level to show on the market. An unforged piece with forge experience shows +0.</summary>
    public string GetTradedForgeText(EquipmentTemplate equipmentTemplate, EncryptionItemData item) =>
        GetForgeTitleText(equipmentTemplate, item) is var text && text == "" && item.ForgeExp > 0 ? "<color=#849BE4>+0</color>" : text;

    /// <summary>Returns the forge level to show on a piece's icon, in red if the piece is broken.</summary>
    public string GetForgeText(EquipmentTemplate equipmentTemplate, EncryptionItemData item) =>
        !item.IsBroken ? GetForgeTitleText(equipmentTemplate, item)
        : $"<color=#f33>+{item.ItemExtraValue}</color>{(item.ItemExtraValue < item.ItemExtraValue2 ? $"|{item.ItemExtraValue2}" : "")}";

    /// <summary>Returns the attack of a weapon for texts and dialogs.</summary>
    public string GetAttackText(EquipmentTemplate weapon, int forgeLevel) => weapon.mainState is [var min, var max, ..]
        ? Forged($"{GetForgeValue(min.fixedValue.Value, forgeLevel):0}-{GetForgeValue(max.fixedValue.Value, forgeLevel):0}", forgeLevel)
        : "";

    /// <summary>Returns the base value of a main stat and what forging added, to show behind the stat.</summary>
    public string GetForgeBonusText(int fixedValue, int forgeLevel, bool isWeapon = false) =>
        forgeLevel < 1 ? "" : $"({fixedValue}{Forged($"+{GetMainState(fixedValue, forgeLevel, isWeapon).Added}", forgeLevel)})";

    /// <summary>Colours the text of a value that forging has raised.</summary>
    public static string Forged(string text, int forgeLevel) => forgeLevel < 1 ? text : $"<color=#3bf>{text}</color>";

    IEnumerable<string> MainStatLines(EquipmentTemplate piece, int forgeLevel) => piece.equipmentType == EquipmentType.MainHands
        ? [$"{Word("攻击力")}{DisplayLanguage.Colon}{GetAttackText(piece, forgeLevel)}[{Math.Round(piece.mainAttackSpeed.Value / 100m, 2):0.##}]"]
        : piece.mainState.Select(main =>
            Forged(GetStateString(main.stateType, GetMainState(main.fixedValue.Value, forgeLevel).Value), forgeLevel)
                + GetForgeBonusText(main.fixedValue.Value, forgeLevel));

    /// <summary>Returns the stats of a piece that isn't identified, as far as they are known.</summary>
    IEnumerable<string> UnknownStatLines(EquipmentTemplate piece)
    {
        foreach (var sub in piece.subState)
            yield return "- " + (sub.extraValue.Value == 0 ? GetStateString(sub.stateType, sub.fixedValue.Value)
                : sub.fixedValue.Value > 0 ? GetStateMinString(sub.stateType, sub.fixedValue.Value)
                : GetStateString(sub.stateType));
        for (var i = 0; i < MaxRandomStates(piece); i++)
            yield return "- ???";
    }

    public static int MaxRandomStates(EquipmentTemplate piece) =>
        piece.randomStateTemplate?.stateNums.Select(static number => number.key.Value).DefaultIfEmpty().Max() ?? 0;

    IEnumerable<string> SubStatLines(EquipmentTemplate piece, int param, bool isBroken) =>
        from state in GetSubStates(piece, param)
        where state.value > 0
        let line = $"- {GetStateString(state.stateType, state.value)}"
        select isBroken ? $"<color=#ddd>{line}</color>" : line;

    IEnumerable<string> EnchantLines(long enchantExp)
    {
        var value = enchantExp > 8000 ? 2 : 1;
        if (enchantExp > 500)
            yield return $"<color=#3bf>- {GetStateString(StateType.PVEDamage, value)}</color>";
        if (enchantExp > 2000)
            yield return $"<color=#3bf>- {GetStateString(StateType.PVEDamagePercent, value)}</color>";
    }

    static string Tag(string color, string word) => $"<color=#{color}>[{word}]</color>";
}
