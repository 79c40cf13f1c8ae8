/*
 * Gives stats, item types, equipment slots, weapons and off-hand kinds their names in a language
 * that the caller chooses, not the one of the current thread. Each overload casts its enum value
 * to an index into its own array and passes both to the shared lookup, which sends the Chinese
 * name through the word table. If a translation is missing, the Chinese name comes back.
 */
namespace Lantern.Rules.Data.Words;

public static partial class DisplayLanguage
{
    /// <summary>
    /// The position is the numeric value of the StateType, so an entry inserted or removed in the
    /// middle shifts the names of all later stats.
    /// </summary>
    static readonly string[] stateNames =
    [
        "最大生命值", "最大魔力值", "最大连击点", "生命恢复", "魔力恢复", "连击点恢复", "力量", "敏捷", "智力", "精神", "体质",
        "最小攻击力", "最大攻击力", "防御", "命中", "闪避", "精准", "灵巧", "格挡", "格挡强度", "暴击", "暴击伤害", "移动速度", "移动速度加成",
        "伤害减免", "伤害减免比例", "伤害", "伤害提升", "攻击距离", "技能范围", "技能目标数", "增益持续时间", "施放增益持续时间",
        "减益持续时间缩短", "施放减益持续时间", "抗性", "威胁", "攻击速度", "穿透", "近战最小攻击力", "近战最大攻击力",
        "远程最小攻击力", "远程最大攻击力", "魔法最小攻击力", "魔法最大攻击力", "经验加成", "魂石加成", "隐匿", "近战强度", "远程强度", "魔法强度",
        "近战攻击力", "远程攻击力", "魔法攻击力", "反伤", "对怪物伤害", "对怪物伤害提升", "怪物伤害减免", "怪物伤害减免比例",
        "对玩家伤害", "对玩家伤害提升", "玩家伤害减免", "玩家伤害减免比例", "普通攻击次数", "快速施法", "无视格挡", "无视减伤",
        "首领伤害提升", "首领伤害减免", "普通怪物伤害提升", "普通怪物伤害减免", "地牢伤害提升", "地牢伤害减免", "暴击抵抗", "快速充能",
        "生命值加成", "魔力值加成", "对玩家最终伤害",
    ];
    static readonly string[] itemNames = ["装备", "材料", "补给", "特殊"];
    static readonly string[] weaponNames = ["剑", "弓", "法杖", "匕首", "锤", "斧"];
    /// <summary>
    /// Value 0 has a name too, so an empty off hand yields a text and not null.
    /// </summary>
    static readonly string[] subHandsNames = ["无副手", "盾牌", "箭袋", "魔法书", "飞镖"];
    static readonly string[] equipmentNames = ["主手", "副手", "帽子", "护甲", "靴子", "项链", "戒指", "披风", "腰带", "手套", "宠物", "护符", "耳环"];

    /// <summary>Returns the name of a stat in the given language, or null for an unknown value.</summary>
    public static string? GetLanguageName(LanguageType languageType, StateType stateType) => Name(stateNames, (int)stateType, languageType);

    public static string? GetLanguageName(LanguageType languageType, ItemType itemType) => Name(itemNames, (int)itemType, languageType);

    public static string? GetLanguageName(LanguageType languageType, EquipmentType equipmentType) => Name(equipmentNames, (int)equipmentType, languageType);

    public static string? GetLanguageName(LanguageType languageType, WeaponType weaponType) => Name(weaponNames, (int)weaponType, languageType);

    public static string? GetLanguageName(LanguageType languageType, SubHandsType subHandsType) => Name(subHandsNames, (int)subHandsType, languageType);

    /// <summary>
    /// The cast to uint covers both bounds in one comparison: -1 becomes 4294967295, which is not
    /// below the length, and gives null.
    /// </summary>
    static string? Name(string[] names, int value, LanguageType languageType) =>
        (uint)value < (uint)names.Length ? GetWord(names[value], languageType) : null;
}
