namespace Lantern.LocalServer.Features;

/// <summary>Crafts items from materials. Makes the whole number requested or nothing.</summary>
static class Crafting
{
    public static void Add(Routes routes) => routes.On(Messages.Craft, Craft);

    /// <summary>The crafted item is bound if the recipe says so or if any material was bound.</summary>
    static void Craft(Session session, RequestCombineItemV3 request)
    {
        if (session.Data.combineTargetDetails[request.CombineIndex] is not { } recipe || request.Times is < 1 or > CombineTargetDetail.MaxTimes)
            throw new Refusal(404);
        var product = recipe.targetItemTemplate;
        var isBound = recipe.isBinding;
        session.Pay(Money.SoulStones, (long)recipe.cost.Value * request.Times);
        foreach (var material in recipe.materialItems)
            isBound |= session.Pay(material.itemTemplate, material.requireNum.Value * request.Times, request.UseBindingMaterial || product.cantTrade);
        session.Give(product, recipe.craftNum.Value * request.Times, isBound);
    }
}
