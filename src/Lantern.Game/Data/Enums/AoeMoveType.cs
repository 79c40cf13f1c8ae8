/*
 * Lists movement modes, some with a reversed twin; an unset field means NoMove.
 */
namespace Lantern.Game.Data.Enums;

/// <summary>How an area travels.</summary>
public enum AoeMoveType
{
    NoMove,
    Target,
    ReverseTarget,
    MoveDirection,
    EffectPosition,
    EffectPositionReverse,
    CloseTarget,
}
