namespace Lantern.Rules.Items;

/// <summary>What one of something costs: so much money, or so many of an item.</summary>
public sealed record Cost(int Amount, Money? Money, ItemTemplate? Item = null)
{
    /// <summary>There is one price at most, the first that is set. Nothing where none is.</summary>
    public static Cost? First(IntValue soulStones, IntValue gems, IntValue souls, ItemTemplate? item, IntValue items) =>
        soulStones.Value > 0 ? new(soulStones.Value, Items.Money.SoulStones)
        : gems.Value > 0 ? new(gems.Value, Items.Money.Gems)
        : souls.Value > 0 ? new(souls.Value, Items.Money.Souls)
        : item is not null && items.Value > 0 ? new(items.Value, null, item)
        : null;
}
