/*
 * Separates skills used at once, charged or passive; unset means Release.
 */
namespace Lantern.Game.Data.Enums;

public enum SkillUseType
{
    Release,
    Charge,
    Passive,
}
