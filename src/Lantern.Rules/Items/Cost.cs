namespace Lantern.Rules.Items;

/// <summary>Price of one unit, in a currency or in items.</summary>
public sealed record Cost(int Amount, Money? Money, ItemTemplate? Item = null)
{
    /// <summary>Returns the first price that is set, or null if there is none.</summary>
    public static Cost? First(IntValue soulStones, IntValue gems, IntValue souls, ItemTemplate? item, IntValue itemCount) =>
        soulStones.Value > 0 ? new(soulStones.Value, Items.Money.SoulStones)
        : gems.Value > 0 ? new(gems.Value, Items.Money.Gems)
        : souls.Value > 0 ? new(souls.Value, Items.Money.Souls)
        : item is not null && itemCount.Value > 0 ? new(itemCount.Value, null, item)
        : null;
}
