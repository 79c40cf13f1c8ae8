/*
 * Names a buff to apply with its level, 1 unless written, and its duration.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class BuffAttackDetail
{
    [Short("buff")] public BuffTemplate buffTemplate = null!;
    [Short("level")] public IntValue buffLevel = 1;
    [Short("during")] public IntValue buffDuring;
}
