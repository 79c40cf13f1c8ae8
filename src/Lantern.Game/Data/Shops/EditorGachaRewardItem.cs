/*
 * Names one prize of a gacha pool; number and weight are 1 unless written.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Shops;

public sealed class EditorGachaRewardItem
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public IntValue number = 1;
    public IntValue weight = 1;
    [Short("bound")] public bool isBound;
    public bool notice;
}
