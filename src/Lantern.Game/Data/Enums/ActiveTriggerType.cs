/*
 * Names what can trigger an activity; the sole member is the default.
 */
namespace Lantern.Game.Data.Enums;

public enum ActiveTriggerType
{
    GlobalAdventureMobDrop,
}
