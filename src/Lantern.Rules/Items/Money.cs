namespace Lantern.Rules.Items;

/// <summary>Currencies. The values are the indexes of the items that stand for them in drops and prices.</summary>
public enum Money
{
    Experience = 0,
    SoulStones = 423,
    Souls = 1132,
    Gems = 1865,
}
