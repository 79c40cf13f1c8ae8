namespace Lantern.Rules.Items;

/// <summary>What is counted and not carried. Where drops and prices name it as an item, that item has the same number.</summary>
public enum Money
{
    Experience = 0,
    SoulStones = 423,
    Souls = 1132,
    Gems = 1865,
}
