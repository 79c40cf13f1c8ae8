/*
 * Names one required material and how many are needed, 1 unless written.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class MaterialItem
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    [Short("number")] public IntValue requireNum = 1;
}
