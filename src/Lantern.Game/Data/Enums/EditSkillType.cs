/*
 * Sorts skills by what owns or triggers them; unset means Normal.
 */
namespace Lantern.Game.Data.Enums;

public enum EditSkillType
{
    Normal,
    TriggerDamage,
    TriggerSupport,
    MonsterSkill,
    EquipmentSkill,
    EnchantSkill,
}
