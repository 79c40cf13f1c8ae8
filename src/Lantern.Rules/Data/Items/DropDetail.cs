using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

public sealed class DropDetail
{
    [Short("soulStones"), UpTo("extraSoulStones")] public IntValue baseSpriteStone;

    /// <summary>Maximum number of additional soul stones. The actual number is random.</summary>
    [Short("extraSoulStones")] public IntValue extraSpriteStone;

    /// <summary>Chance from 0 to 1 that soul stones drop.</summary>
    [Short("soulStoneRate")] public FloatValue spriteStoneRate = 1;
    public IntValue exp;
    [Short("drop")] public DropInfoValue[] dropInfoValues = [];

    /// <summary>Average number of soul stones that drop.</summary>
    public float AverageSoulStones => spriteStoneRate.Value * (baseSpriteStone.Value + extraSpriteStone.Value * 0.5f);
}

/// <summary>One group of a drop table. With the given chance, one of its items drops. A chance above 1 can give several items.</summary>
public sealed class DropInfoValue
{
    [Short("chance")] public FloatValue dropValue;
    [Short("of")] public DropInfoWeightValue[] dropInfoWeightValues = [];
}

public sealed class DropInfoWeightValue
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    [UpTo(nameof(extraNum))] public int baseNum = 1;

    /// <summary>Maximum number of additional items. The actual number is random.</summary>
    public int extraNum;
    public int weight = 1;
    [Short("bound")] public bool isBound;

    /// <summary>Whether the drop is announced to other players.</summary>
    [Short("notice")] public bool isNotice;
}

public sealed class KillMobRankDrop
{
    /// <summary>Best rank that receives the reward, which is the lowest number; 0 = any rank.</summary>
    [Short("from")] public IntValue maxRank;
    [Short("to")] public IntValue minRank;
    [Flat] public DropDetail dropDetail = new();

    /// <summary>Returns whether the rank receives the reward. An entry without ranks matches any rank, so it must be the last in its list.</summary>
    public bool Includes(int rank) => maxRank.Value == 0 || rank >= maxRank.Value && rank <= minRank.Value;
}
