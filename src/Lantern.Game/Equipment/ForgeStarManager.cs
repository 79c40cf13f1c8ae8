namespace Lantern.Game.Equipment;

/// <summary>What forging beyond the safe levels gives: the stars of all worn pieces of a rarity and above count together.</summary>
public sealed class ForgeStarManager : Singleton<ForgeStarManager>
{
    public List<StarItem> starItems = [];

    protected override void Init() => starItems = [.. ScriptObjectManager.GetInstance().dataTemplate.starItems];

    /// <summary>What so many stars give; nothing below the first level.</summary>
    public StarItemValue? GetValue(Rarity rarity, int stars) =>
        starItems.Find(item => item.StarRarity == rarity)?.StarItemValues.FindLast(value => value.value <= stars);
}
