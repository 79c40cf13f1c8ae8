/*
 * Lists the races; an unset field reads as Humans, since there is no None.
 */
namespace Lantern.Game.Data.Enums;

public enum RaceType
{
    Humans,
    Undead,
    Orcs,
    Dwarfs,
    Demons,
    Elves,
    Vikings,
    Bandits,
}
