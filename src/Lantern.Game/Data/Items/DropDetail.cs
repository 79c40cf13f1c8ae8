/*
 * Bundles soul stones, exp and drop groups into one reward shape that many owners embed flat.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class DropDetail
{
    /// <summary>
    /// UpTo ties this to extraSoulStones, the amount that may come on top.
    /// </summary>
    [Short("soulStones"), UpTo("extraSoulStones")] public IntValue baseSpriteStone;
    [Short("extraSoulStones")] public IntValue extraSpriteStone;
    [Short("soulStoneRate")] public FloatValue spriteStoneRate = 1;
    public IntValue exp;
    [Short("drop")] public DropInfoValue[] dropInfoValues = [];
}
