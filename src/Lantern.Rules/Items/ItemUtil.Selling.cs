namespace Lantern.Rules.Items;

/// <summary>One line of what a sale gives.</summary>
public readonly record struct SellReward(ItemTemplate Item, long Number, bool IsBound);

public sealed partial class ItemUtil
{
    /// <summary>The pages of a book that teaches the highest level are worth keeping.</summary>
    const int TopSkillLevel = 4, PagesOfTopBook = 20;

    /// <summary>A piece that so much has been put into is only dismantled by who picks it out in the bag, for the list of what goes.</summary>
    public static bool IsDear(long enchantExp, long forgeExp) => enchantExp >= 500 || forgeExp >= 5000;

    /// <summary>One that is both enchanted and forged so far can't be dismantled at all, not even by mistake.</summary>
    public static bool IsTooDear(long enchantExp, long forgeExp) => enchantExp > 500 && forgeExp > 5000;

    /// <summary>What the role gets for all of it.</summary>
    public IEnumerable<SellReward> GetSellRewards(EncryptionItemData item) =>
        ScriptObjectManager.GetInstance().dataTemplate.FindItem(item.ItemIndex, item.ItemType) is { } template
            ? GetSellRewards(template, template is EquipmentTemplate ? 1 : item.ItemParam, item.IsBinding)
            : [];

    /// <summary>What the role gets for so many of them.</summary>
    public IEnumerable<SellReward> GetSellRewards(ItemTemplate item, int number, bool isBound)
    {
        var items = ScriptObjectManager.GetInstance();
        if (item.price.Value > 0)
            yield return new(items.GetItemTemplate((int)Money.SoulStones)!, (long)item.price.Value * number, false);
        if (item.suppliesDetail.skillUnlockDetails is [{ skillLevel: TopSkillLevel }, ..])
            yield return new(items.GetItemTemplate(SkillTemplate.EmptyBook)!, (long)PagesOfTopBook * number, false);
        foreach (var reward in item.sellRewards)
            yield return new(reward.itemTemplate, (long)reward.number.Value * number, reward.isBand || isBound);
    }
}
