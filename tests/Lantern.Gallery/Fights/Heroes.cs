using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Items;
using Lantern.Game.Data.Skills;
using Lantern.Game.RoleModel;

namespace Lantern.Gallery.Fights;

/// <summary>Heroes as players usually have them at a level: points, skills and gear of their job.</summary>
public static class Heroes
{
    static readonly Way caster = new(StateType.Intelligence, WeaponType.Wand, SubHandsType.MagicBook, ArmorType.Cloth);

    static readonly Dictionary<string, Way> ways = new()
    {
        ["守护者"] = new(StateType.Strength, WeaponType.Sword, SubHandsType.Shield, ArmorType.Plate),
        ["战士"] = new(StateType.Strength, WeaponType.Axe, SubHandsType.Shield, ArmorType.Plate),
        ["盗贼"] = new(StateType.Strength, WeaponType.Dragger, SubHandsType.Drt, ArmorType.Leather),
        ["游侠"] = new(StateType.Dexterity, WeaponType.Bow, SubHandsType.Arrow, ArmorType.Leather),
        ["森之灵"] = caster with { Armor = ArmorType.Leather },
    };

    public static EncryptionTeamMemberValue Create(DataTemplate world, long id, string jobName, int level)
    {
        var job = world.jobTemplates.Named(jobName);
        var way = ways.GetValueOrDefault(jobName, caster);
        return new EncryptionTeamMemberValue
        {
            encryptionRoleStateData = new()
            {
                id = id,
                jobId = job.index.Value,
                name = job.GetName(),
                level = level,
                unlockLevel = level,
                strength = PointsFor(StateType.Strength),
                dexterity = PointsFor(StateType.Dexterity),
                intelligence = PointsFor(StateType.Intelligence),
                constitution = level / 10 + 1,
            },
            encryptionRoleSkillData = new()
            {
                roleSkillValues = [.. job.skillTemplates.Where(skill => skill.key.Value <= level).Select(skill => Learned(skill.value, level))],
                roleJobValues = [new(job.index.Value, level)],
            },
            encryptionRoleEquipmentData = PlainGear.For(world, level, way.Weapon, way.OffHand, way.Armor),
            encryptionRoleArtifactData = new(),
        };

        int PointsFor(StateType attribute) => attribute == way.Attribute ? level - 1 : 0;
    }

    static EncryptionRoleSkillValue Learned(SkillTemplate skill, int heroLevel)
    {
        var level = Math.Clamp(skill.learnLevels.Count(needed => needed.Value <= heroLevel), 1, SkillTemplate.TopLevel);
        return new() { skillIndex = skill.index.Value, skillUnlockLevel = level, skillLearnLevel = level };
    }

    /// <summary>The attribute that a job lives by, and how it is equipped.</summary>
    sealed record Way(StateType Attribute, WeaponType Weapon, SubHandsType OffHand, ArmorType Armor);
}
