/*
 * Pairs a type of trigger with the drops that belong to it.
 */
namespace Lantern.Game.Data.World;

public sealed class ActiveDetail
{
    public ActiveTriggerType activeTriggerType;
    public DropDetail dropDetail = new();
}
