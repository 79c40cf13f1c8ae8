/*
 * Wraps drop groups alone, without the stones and exp of DropDetail.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class DropItemDetail
{
    [Short("drop")] public DropInfoValue[] dropInfoValues = [];
}
