namespace Lantern.Game.Items;

/// <summary>A line in a list of gains: an item, or an amount of money or experience.</summary>
public sealed record Gain(string Icon, Color Color, string Text)
{
    /// <summary>The gained item; null if the gain isn't an item, or the game data doesn't contain the item.</summary>
    public ItemTemplate? Item { get; init; }

    public long Number { get; init; }

    /// <summary>Returns a line for an amount of money or experience, or none if the amount is 0.</summary>
    public static IEnumerable<Gain> Of(ObtainType kind, long amount)
    {
        var (icon, color, name) = TextIcons.Of(kind);
        return amount > 0 ? [new(icon, color, $"{Word(name)} {amount:N0}") { Number = amount }] : [];
    }

    /// <summary>Returns the line for an item. If the game data doesn't contain the item, the line has a neutral icon.</summary>
    public static Gain Of(int itemIndex, int itemType, int number, bool isBound) =>
        Of(DataTemplate.Shipped.FindItem(itemIndex, itemType) ?? ItemSlots.Unknown, number, isBound);

    /// <summary>Returns the line for an item. Items that represent money are never marked as bound.</summary>
    public static Gain Of(ItemTemplate item, long number, bool isBound)
    {
        var isMoney = item is { itemType: ItemType.Item, index.Value: (int)Money.SoulStones or GuildDonation.CoinItem or (int)Money.Souls };
        var bound = isBound && !isMoney ? $"{Space}[{Word("绑定")}]" : "";
        return new(item.sprite, ItemUtil.GetInstance().GetRarityColor(item),
            $"{item.GetName()}{bound} x{number:N0}") { Item = item.name == "" ? null : item, Number = number };
    }
}

public static class Gains
{
    /// <summary>Orders gains: equipment before other items, both from rare to common, then the gains without an item.</summary>
    public static IEnumerable<Gain> BestFirst(this IEnumerable<Gain> gains) =>
        gains.OrderByDescending(static gain => gain.Item is EquipmentTemplate).ThenByDescending(static gain => gain.Item?.rarity);
}

public sealed class GainRow : ListRow<Gain>
{
    /// <summary>Smallest font size of a long text, such as an amount of eight digits with its bonus.</summary>
    const float MinTextSize = 22;

    ItemSlot slot = null!;
    Label txName = null!;

    protected override void Show(Gain gain)
    {
        slot.Show(gain);
        txName.Color = gain.Color;
        txName.Text = gain.Text;
    }

    protected override Node Build()
    {
        txName = Text();
        txName.MinFontSize = MinTextSize;
        return Row(slot = ItemSlot(80), txName.GrowX());
    }
}
