namespace Lantern.LocalServer.Features;

/// <summary>Crafts items from materials. Makes the whole number requested or nothing.</summary>
static class Crafting
{
    public static void Add(Routes routes) => routes.On(Messages.Craft, Craft);

    /// <summary>The product is bound if the recipe says so or if any material was bound.</summary>
    static void Craft(Session session, RequestCombineItemV3 wish)
    {
        if (session.Data.combineTargetDetails[wish.CombineIndex] is not { } recipe || wish.Times is < 1 or > CombineTargetDetail.MaxTimes)
            throw new Refusal(404);
        var product = recipe.targetItemTemplate;
        var isBound = recipe.isBinding;
        session.Pay(Money.SoulStones, (long)recipe.cost.Value * wish.Times);
        foreach (var material in recipe.materialItems)
            isBound |= session.Pay(material.itemTemplate, material.requireNum.Value * wish.Times, wish.UseBindingMaterial || product.cantTrade);
        session.Give(product, recipe.craftNum.Value * wish.Times, isBound);
    }
}
