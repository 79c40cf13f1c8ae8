using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Skills;

namespace Lantern.Gallery.Fights;

/// <summary>Creates typical heroes of a level, with attribute points, skills and plain equipment of their job, forged a little.</summary>
public static class Heroes
{
    /// <summary>Highest index of the equipment series that count as plain, and number of hero levels for each forge level.</summary>
    const int MaxPlainSeries = 7, HeroLevelsPerForgeLevel = 4;

    static readonly JobProfile caster = new(StateType.Intelligence, WeaponType.Wand, SubHandsType.MagicBook, ArmorType.Cloth);

    static readonly Dictionary<string, JobProfile> profiles = new()
    {
        ["守护者"] = new(StateType.Strength, WeaponType.Sword, SubHandsType.Shield, ArmorType.Plate),
        ["战士"] = new(StateType.Strength, WeaponType.Axe, SubHandsType.Shield, ArmorType.Plate),
        ["盗贼"] = new(StateType.Strength, WeaponType.Dragger, SubHandsType.Drt, ArmorType.Leather),
        ["游侠"] = new(StateType.Dexterity, WeaponType.Bow, SubHandsType.Arrow, ArmorType.Leather),
        ["森之灵"] = caster with { Armor = ArmorType.Leather },
    };

    public static EncryptionTeamMemberValue Create(DataTemplate data, long id, string jobName, int level)
    {
        var job = data.jobTemplates.Named(jobName);
        var profile = profiles.GetValueOrDefault(jobName, caster);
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
            encryptionRoleEquipmentData = new()
            {
                encryptionRoleEquipmentValues = [.. data.equipmentTemplates.Where(piece => IsPlain(piece, level) && profile.Suits(piece))
                    .GroupBy(piece => piece.equipmentType, (_, pieces) => ForgedPiece(pieces.MaxBy(profile.Worth)!, level))],
            },
        };

        int PointsFor(StateType attribute) => attribute == profile.Attribute ? level - 1 : 0;
    }

    static EncryptionRoleSkillValue Learned(SkillTemplate skill, int heroLevel)
    {
        var level = Math.Clamp(skill.learnLevels.Count(needed => needed.Value <= heroLevel), 1, SkillTemplate.TopLevel);
        return new() { skillIndex = skill.index.Value, skillUnlockLevel = level, skillLearnLevel = level };
    }

    /// <summary>Returns whether a hero can wear the piece, and it is of a plain series or one of the pieces that heroes begin with.</summary>
    static bool IsPlain(EquipmentTemplate piece, int heroLevel) =>
        piece.level.Value <= heroLevel && (piece.series?.index.Value <= MaxPlainSeries || piece is { series: null, level.Value: 1, rarity: <= Rarity.Rare });

    /// <summary>Returns a worn piece, forged as far as is usual for the hero's level, but only to levels at which forging always succeeds.</summary>
    static EncryptionRoleEquipmentValue ForgedPiece(EquipmentTemplate piece, int heroLevel)
    {
        var forgeLevel = Math.Min(heroLevel / HeroLevelsPerForgeLevel, ItemUtil.safeForgeLevels[(int)piece.equipmentType]);
        return new() { equipmentType = (int)piece.equipmentType, encryptionItemData = new() { ItemIndex = piece.index.Value, ItemExtraValue2 = forgeLevel } };
    }

    /// <summary>The main attribute of a job, and its kinds of equipment.</summary>
    sealed record JobProfile(StateType Attribute, WeaponType Weapon, SubHandsType OffHand, ArmorType Armor)
    {
        public bool Suits(EquipmentTemplate piece) => piece.equipmentType switch
        {
            EquipmentType.MainHands => piece.attackDamageElementType == Element,
            EquipmentType.SubHands => piece.subHandsType == OffHand,
            _ => true,
        };

        /// <summary>Returns a value to compare pieces by. Pieces of the job's own kind come before all others.</summary>
        public int Worth(EquipmentTemplate piece) => piece.level.Value + (IsOwnKind(piece) ? 100 : 0);

        bool IsOwnKind(EquipmentTemplate piece) =>
            piece.equipmentType == EquipmentType.MainHands ? piece.weaponType == Weapon : piece.armorType == ArmorType.UnKnow || piece.armorType == Armor;

        DamageElementType Element => Attribute switch
        {
            StateType.Strength => DamageElementType.Melee,
            StateType.Dexterity => DamageElementType.Range,
            _ => DamageElementType.Magic,
        };
    }
}
