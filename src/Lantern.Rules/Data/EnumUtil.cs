namespace Lantern.Rules.Data;

/// <summary>Returns the names of enum values in the display language, or an empty string for a value without a name.</summary>
public sealed class EnumUtil : Rules<EnumUtil>
{
    public string Enum2Name(StateType stateType) => GetLanguageName(DisplayLanguage.Current, stateType) ?? "";

    public string Enum2Name(ItemType itemType) => GetLanguageName(DisplayLanguage.Current, itemType) ?? "";

    public string Enum2Name(WeaponType weaponType) => GetLanguageName(DisplayLanguage.Current, weaponType) ?? "";

    public string Enum2Name(SubHandsType subHandsType) => GetLanguageName(DisplayLanguage.Current, subHandsType) ?? "";

    public string Enum2Name(EquipmentType equipmentType) => GetLanguageName(DisplayLanguage.Current, equipmentType) ?? "";

    /// <summary>Returns the name of a language in that language itself.</summary>
    public string Enum2Name(LanguageType languageType) => languageType switch
    {
        LanguageType.CN => "简体中文", // Not translated.
        LanguageType.EN => "English",
        LanguageType.JP => "日本語", // Not translated.
        LanguageType.KR => "한국어",
        LanguageType.CN_F => "繁體中文", // Not translated.
        LanguageType.RU => "Русский",
        LanguageType.ES => "español",
        LanguageType.IT => "Italiano",
        _ => "--",
    };

    /// <summary>Describes one increase of an advance step in Chinese. For skill authors, not shown to players.</summary>
    public string Enum2Name(ReleaseSkillIncreaseType releaseSkillIncreaseType, float value) => releaseSkillIncreaseType switch
    {
        ReleaseSkillIncreaseType.Cost => $"消耗: {value:+#,0;-#,0}", // Not translated.
        ReleaseSkillIncreaseType.CooldownScale => $"冷却时间: {value:P0}", // Not translated.
        ReleaseSkillIncreaseType.AttackScale => $"攻击力: +{value:P0}", // Not translated.
        ReleaseSkillIncreaseType.Attack => $"技能攻击力: +{value:P0}", // Not translated.
        ReleaseSkillIncreaseType.FixedDamage => $"伤害: +{value:N0}", // Not translated.
        ReleaseSkillIncreaseType.DamageScale => $"伤害: +{value:P0}", // Not translated.
        ReleaseSkillIncreaseType.DamageTimes => $"伤害次数: +{value:N0}", // Not translated.
        _ => throw new ArgumentOutOfRangeException(nameof(releaseSkillIncreaseType), releaseSkillIncreaseType, null),
    };
}
