using Lantern.Game.Combat;
using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Items;
using Lantern.Game.Data.Skills;
using Lantern.Game.RoleModel;

namespace Lantern.Gallery.Fights;

/// <summary>Heroes as players usually have them at a level: points, skills and gear of their job.</summary>
public static class Heroes
{
    /// <summary>How a job is equipped, and which attribute it lives by.</summary>
    static readonly Dictionary<string, Way> ways = new()
    {
        ["守护者"] = new(StateType.Strength, WeaponType.Sword, SubHandsType.Shield, ArmorType.Plate),
        ["战士"] = new(StateType.Strength, WeaponType.Axe, SubHandsType.Shield, ArmorType.Plate),
        ["盗贼"] = new(StateType.Strength, WeaponType.Dragger, SubHandsType.Drt, ArmorType.Leather),
        ["游侠"] = new(StateType.Dexterity, WeaponType.Bow, SubHandsType.Arrow, ArmorType.Leather),
        ["森之灵"] = new(StateType.Intelligence, WeaponType.Wand, SubHandsType.MagicBook, ArmorType.Leather),
    };

    public static EncryptionTeamMemberValue Create(DataTemplate world, long id, string jobName, int level)
    {
        var job = world.jobTemplates.Named(jobName);
        var way = ways.GetValueOrDefault(jobName, new Way(StateType.Intelligence, WeaponType.Wand, SubHandsType.MagicBook, ArmorType.Cloth));
        return new EncryptionTeamMemberValue
        {
            encryptionRoleStateData = new()
            {
                id = id,
                jobId = job.index.Value,
                name = job.name,
                level = level,
                unlockLevel = level,
                strength = PointsFor(StateType.Strength),
                dexterity = PointsFor(StateType.Dexterity),
                intelligence = PointsFor(StateType.Intelligence),
                constitution = level / 10 + 1,
            },
            encryptionRoleSkillData = new() { roleSkillValues = [.. job.skillTemplates.Where(skill => skill.key.Value <= level).Select(skill => Learned(skill.value, level))] },
            encryptionRoleEquipmentData = new()
            {
                encryptionRoleEquipmentValues =
                [
                    .. PlainGear.Of(level, way.Weapon, way.OffHand, way.Armor)
                        .Select(piece => new EncryptionRoleEquipmentValue { equipmentType = (int)piece.Slot, encryptionItemData = new() { ItemIndex = piece.Index } }),
                ],
            },
        };

        int PointsFor(StateType attribute) => attribute == way.Attribute ? level - 1 : 0;
    }

    static EncryptionRoleSkillValue Learned(SkillTemplate skill, int level) => new()
    {
        skillIndex = skill.index.Value,
        skillUnlockLevel = LevelOf(level),
        skillLearnLevel = LevelOf(level),
    };

    static int LevelOf(int heroLevel) => Math.Clamp(1 + heroLevel / 15, 1, SkillTemplate.TopLevel);

    sealed record Way(StateType Attribute, WeaponType Weapon, SubHandsType OffHand, ArmorType Armor);
}
