namespace Lantern.Rules.Items;

/// <summary>Currencies. Where drops and prices refer to them as items, these are the numbers of the items.</summary>
public enum Money
{
    Experience = 0,
    SoulStones = 423,
    Souls = 1132,
    Gems = 1865,
}
