/*
 * Lists how a mob gets about; an unset field means Crawl.
 */
namespace Lantern.Game.Data.Enums;

public enum MobMoveType
{
    Crawl,
    Float,
    MJump,
    Jump,
    DiggMove,
    PhantomMove,
}
