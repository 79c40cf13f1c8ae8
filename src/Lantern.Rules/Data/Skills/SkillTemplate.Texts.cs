using System.Text.RegularExpressions;

namespace Lantern.Rules.Data.Skills;

public sealed partial class SkillTemplate
{
    Shout? shout;

    /// <summary>Returns what the user of the skill shouts: one of its lines at random, or the skill's name if it has none.</summary>
    public string GetRandomDialog(RandomSource random) => skillDialogues.Length == 0
        ? GetShout()
        : DisplayLanguage.GetWord(skillDialogues[random.Range(0, skillDialogues.Length)]);

    /// <summary>Returns the description with the numbers of the given level.</summary>
    public string GetDesc(int level) => GetDesc(DisplayLanguage.Current, level);

    public string GetDesc(LanguageType languageType, int level)
    {
        var text = DescriptionUtil.GetInstance().GetDesc(GetGlobalDesc(languageType), level);
        // Chinese descriptions call stacks 层, even if the data says 叠.
        return languageType switch
        {
            LanguageType.CN => text.Replace('叠', '层'),
            LanguageType.CN_F => text.Replace('疊', '層'),
            _ => text,
        };
    }

    public override string GetGlobalDesc(LanguageType languageType) =>
        descriptionValues.Length == 0 ? base.GetGlobalDesc(languageType) : $"{base.GetGlobalDesc(languageType)}~{descriptionValues}";

    /// <summary>Returns the effects of an advance step, one per line. Optionally includes the description of the skill that the step activates.</summary>
    public string GetAdvanceDesc(int advanceLevel, bool includeAdvanceDesc)
    {
        if (advanceLevel < 1 || advanceLevel > skillAdvancedDetails.Count)
            return "";
        var step = skillAdvancedDetails[advanceLevel - 1];
        var lines = step.releaseSkillIncrease.ConvertAll(increase => Highlight(IncreaseText(increase.key, increase.value.Value)));
        if (step.strengthenSkillTemplate is { } activated)
        {
            lines.Add(Highlight($"{Word("激活")}{Colon}{activated.GetName()}"));
            if (includeAdvanceDesc)
                lines.Add(activated.GetDesc(1));
        }
        lines.Add(GetAdvancePassiveString(advanceLevel));
        return string.Join('\n', lines.Where(line => line != ""));
    }

    /// <summary>Returns the stats of a level in one line. Leaves out those that the given text contains as placeholders.</summary>
    public string GetPassiveString(int level, string text = "") => string.Join(Word(","), passives
        .Where(passive => !text.Contains($"{{stat.{passive.key}}}")).Select(passive => GainText(passive.key, passive.value.At(level), 42)));

    /// <summary>Returns the stats of an advance step below a heading, or an empty string. Levels past the last step use the last one.</summary>
    public string GetAdvancePassiveString(int advanceLevel) => FindAdvanceStep(advanceLevel)?.stateAdditions is { Count: > 0 } additions
        ? $"<color=#ccc>[{Word("被动属性")}]</color>\n{string.Join(Word(","), additions.Select(addition => GainText(addition.key, addition.value.Value, 36)))}"
        : "";

    static string GainText(StateType stateType, int value, int fontSize)
    {
        var number = ItemUtil.GetInstance().GetStateValueString(stateType, value);
        return $"{EnumUtil.GetInstance().Enum2Name(stateType)} <b><size={fontSize}><color=#14CC14>{(value >= 1 ? "+" : "")}{number}</color></size></b>";
    }

    static string IncreaseText(ReleaseSkillIncreaseType type, float value) => type switch
    {
        ReleaseSkillIncreaseType.Cost => $"{Word("消耗")} {value:+#,0;-#,0}",
        ReleaseSkillIncreaseType.CooldownScale => $"{Word("冷却时间")} {value:P0}",
        ReleaseSkillIncreaseType.AttackScale => $"{Word("基础攻击力")} +{value:P0}",
        ReleaseSkillIncreaseType.Attack => $"{Word("技能攻击力")} +{value:0}",
        ReleaseSkillIncreaseType.FixedDamage => $"{Word("技能伤害")} +{value:0}",
        ReleaseSkillIncreaseType.DamageScale => $"{Word("技能伤害")} +{value:P0}",
        ReleaseSkillIncreaseType.DamageTimes => $"{Word("伤害次数")} +{value:0}",
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    static string Highlight(string text) => $"<size=36><b><color=#14CC14>[{text}]</color></b></size>";

    /// <summary>Returns the skill's name as a shout. Cached until the language changes, because fights need it often.</summary>
    string GetShout()
    {
        if (shout is not { } cached || cached.Language != DisplayLanguage.Current)
            shout = cached = new Shout(DisplayLanguage.Current, DisplayLanguage.Exclaim(MonsterSuffix().Replace(GetName(), "")));
        return cached.Text;
    }

    /// <summary>Matches the suffix M in the names of monster skills, but not an M at the beginning of a word.</summary>
    [GeneratedRegex(@"M(?![\p{Lu}\p{Ll}])")]
    private static partial Regex MonsterSuffix();

    sealed record Shout(LanguageType Language, string Text);
}
