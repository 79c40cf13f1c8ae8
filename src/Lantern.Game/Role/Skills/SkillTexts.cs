using System.Globalization;
using Lantern.Game.Combat;

namespace Lantern.Game.Role;

/// <summary>Texts about the requirements, costs and effects of skills.</summary>
static class SkillTexts
{
    /// <summary>Returns the description of a skill at a level, and the stats that the description doesn't mention.</summary>
    public static string Effect(SkillTemplate skill, int level) => Lines(skill.GetDesc(level), skill.GetPassiveString(level, skill.description));

    /// <summary>Returns the stats of the skill's buffs at a level. The skill's description only names the buffs.</summary>
    public static string Buffs(SkillTemplate skill, int level)
    {
        var buffs = skill.ownerSkillBuffDetails.Concat(skill.targetSkillBuffDetails).Select(static detail => (detail.buffTemplate, detail.buffLevel))
            .Concat(skill.chargeDetails.SelectMany(static charge => charge.buffInfos).Select(static info => (info.buffTemplate, buffLevel: info.level)));
        return Lines(buffs.DistinctBy(static buff => buff.buffTemplate).Where(static buff => buff.buffTemplate.passives.Count > 0)
            .Select(buff => Buff(buff.buffTemplate, buff.buffLevel.At(level))));
    }

    /// <summary>Returns the name of a buff and the stats that it gives at a level. Non-breaking spaces keep each stat on one line with its value.</summary>
    public static string Buff(BuffTemplate buff, int level) => $"<color=#E7C27D>[{buff.GetName()}]</color> " + string.Join("  ",
        buff.passives.Select(stat => ItemUtil.GetInstance().GetStateString(stat.key, stat.value.At(level)).Replace(' ', '\u00A0')));

    /// <summary>Returns the effects of the next level that differ from this level. <paramref name="cooldown"/> returns the text for the cooldown.</summary>
    public static string Next(SkillTemplate skill, int level, Func<SkillTemplate, int, string> cooldown) =>
        Lines(new[] { Effect, Buffs, cooldown }
        .Select(part => (Now: part(skill, level), Next: part(skill, level + 1))).Where(static part => part.Next != part.Now).Select(static part => part.Next));

    /// <summary>Returns what an advance level adds. For levels above those in the game data, returns the text of the highest one.</summary>
    public static string Advance(SkillTemplate skill, int advanceLevel, bool withSkills = false) =>
        Lines(skill.GetAdvanceDesc(Math.Min(advanceLevel, skill.skillAdvancedDetails.Count), withSkills));

    /// <summary>Returns the required weapons, in red if the hero wears none of them, and the cost of each use.</summary>
    public static string Needs(SkillTemplate skill, int level)
    {
        var weapon = PlayerRoleUtil.GetInstance().GetCombat()?.GetEquipmentMod()?.GetWeaponState();
        return Lines(
            Requirement("武器要求", skill.weaponTypes.Select(EnumUtil.GetInstance().Enum2Name), weapon?.weaponType is { } type && skill.weaponTypes.Contains(type)),
            Requirement("副手要求", skill.subHandsTypes.Select(EnumUtil.GetInstance().Enum2Name),
                weapon is not null && skill.subHandsTypes.Any(weapon.subHandsTypes.Contains)),
            Costs(skill, level));
    }

    /// <summary>Returns the cooldown without the hero's bonuses. Empty for skills that the hero doesn't use actively.</summary>
    public static string Cooldown(SkillTemplate skill, int level) => skill.skillUseType != SkillUseType.Release ? ""
        : string.Create(CultureInfo.InvariantCulture, $"{Word("冷却时间")}{Colon}{BaseCooldown(skill, level):N2}s");

    /// <summary>Returns the cooldown with the bonuses of the player's hero, followed by the cooldown without them if they differ.</summary>
    public static string OwnCooldown(SkillTemplate skill, int level, int advanceLevel)
    {
        var basic = BaseCooldown(skill, level);
        var casting = Math.Max(-99, PlayerRoleUtil.GetInstance().GetCombat()?.GetCombatState(StateType.RapidCasting) ?? 0);
        var ownCooldown = basic * 100 / (100 + casting) * (1 + (skill.FindAdvanceStep(advanceLevel)?.GetValue(ReleaseSkillIncreaseType.CooldownScale) ?? 0));
        return skill.skillUseType != SkillUseType.Release || MathF.Abs(ownCooldown - basic) < basic * 1e-6f
            ? Cooldown(skill, level)
            : string.Create(CultureInfo.InvariantCulture, $"{Word("冷却时间")}{Colon}{ownCooldown:N2}s({basic:N2}s)");
    }

    /// <summary>Joins all texts that aren't empty, one per line, and reduces the large font sizes in them.</summary>
    public static string Lines(params IEnumerable<string> parts) =>
        string.Join('\n', parts.Where(static part => part != "")).Replace("<size=42>", "<size=32>").Replace("<size=38>", "<size=30>")
            .Replace("<size=36>", "<size=28>");

    /// <summary>Returns the colour of the first job that learns the skill, or gold if there is none.</summary>
    public static Color ColorOf(SkillTemplate skill) => skill.JobTemplates is [var job, ..] ? job.spriteColor : Theme.Gold;

    /// <summary>Returns how the skill is used (active, supporting or passive) as a Chinese source text, and the colour of this text.</summary>
    public static (string Name, Color Color) UseOf(SkillTemplate skill) => skill.skillUseType switch
    {
        SkillUseType.Release => ("主动", Color.FromHex("#8FA8CC")),
        SkillUseType.Charge => ("辅助", Color.FromHex("#B8CC8F")),
        _ => ("被动", Color.FromHex("#CCCCCC")),
    };

    static float BaseCooldown(SkillTemplate skill, int level) => skill.coolTime.GetValue(level, SkillTemplate.TopLevel);

    static string Requirement(string name, IEnumerable<string> kinds, bool isWorn) =>
        string.Join('/', kinds) is not { Length: > 0 } all ? "" : isWorn ? $"[{Word(name)} {all}]" : $"<color=#f33>[{Word(name)} {all}]</color>";

    static string Costs(SkillTemplate skill, int level)
    {
        var costs = skill.costList.Select(cost => Cost(cost.key, cost.value.GetValue(level, SkillTemplate.TopLevel)))
            .Concat(skill.costBuffList.Select(cost => $"[{cost.key.GetName()}]x{cost.value.GetValue(level, SkillTemplate.TopLevel)}"));
        return string.Join(Word(","), costs) is { Length: > 0 } all ? $"{Word("消耗")}{Colon}{all}" : "";
    }

    static string Cost(SkillCostType type, int value) => type switch
    {
        SkillCostType.HP => $"{Word("生命值")} {value}",
        SkillCostType.MP => $"{Word("魔力值")} {value}",
        SkillCostType.CP => $"{Word("连击点")} {value}",
        SkillCostType.HPMaxPercent => $"{Word("最大生命值")} {value}%",
        SkillCostType.MPMaxPercent => $"{Word("最大魔力值")} {value}%",
        SkillCostType.CPMaxPercent => $"{Word("最大连击点")} {value}%",
        SkillCostType.HPCurrentPercent => $"{Word("当前生命值")} {value}%",
        SkillCostType.MPCurrentPercent => $"{Word("当前魔力值")} {value}%",
        SkillCostType.CPCurrentPercent => $"{Word("当前连击点")} {value}%",
        _ => $"{Word("护盾")} {value}",
    };
}
