/*
 * Tells two kinds of guild boss apart; unset means Single.
 */
namespace Lantern.Game.Data.Enums;

public enum GuildBossType
{
    Single,
    HunterBoss,
}
