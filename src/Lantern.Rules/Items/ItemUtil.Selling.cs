namespace Lantern.Rules.Items;

/// <summary>An item that the player receives for a sale.</summary>
public readonly record struct SellReward(ItemTemplate Item, long Number, bool IsBound);

public sealed partial class ItemUtil
{
    /// <summary>Books that teach the top level of a skill also give empty skill books when they are sold.</summary>
    const int TopSkillLevel = 4, EmptyBooksOfTopBook = 20;

    /// <summary>Returns whether the piece is too valuable to be dismantled in its own dialog. The list in the bag still allows that.</summary>
    public static bool IsValuable(long enchantExp, long forgeExp) => enchantExp >= 500 || forgeExp >= 5000;

    /// <summary>Returns whether the piece is too valuable to be dismantled at all, because it is both highly enchanted and highly forged.</summary>
    public static bool IsTooValuableToDismantle(long enchantExp, long forgeExp) => enchantExp > 500 && forgeExp > 5000;

    /// <summary>Returns what the role receives for selling the item, or its whole stack.</summary>
    public IEnumerable<SellReward> GetSellRewards(EncryptionItemData item) =>
        ScriptObjectManager.GetInstance().dataTemplate.FindItem(item.ItemIndex, item.ItemType) is { } template
            ? GetSellRewards(template, template is EquipmentTemplate ? 1 : item.ItemParam, item.IsBinding)
            : [];

    /// <summary>Returns what the role receives for selling the given number of items.</summary>
    public IEnumerable<SellReward> GetSellRewards(ItemTemplate item, int number, bool isBound)
    {
        var items = ScriptObjectManager.GetInstance();
        if (item.price.Value > 0)
            yield return new(items.GetItemTemplate((int)Money.SoulStones)!, (long)item.price.Value * number, false);
        if (item.suppliesDetail.skillUnlockDetails is [{ skillLevel: TopSkillLevel }, ..])
            yield return new(items.GetItemTemplate(SkillTemplate.EmptyBook)!, (long)EmptyBooksOfTopBook * number, false);
        foreach (var reward in item.sellRewards)
            yield return new(reward.itemTemplate, (long)reward.number.Value * number, reward.isBand || isBound);
    }
}
