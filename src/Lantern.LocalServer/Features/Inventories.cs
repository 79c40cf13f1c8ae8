namespace Lantern.LocalServer.Features;

/// <summary>What a role carries, wears and stores.</summary>
static class Inventories
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.WholeRole, Everything);
        routes.On(Messages.Bags, session => session.Get<BagData>());
        routes.On(Messages.StorageBox, session => session.Get<RoleStorageData>());
    }

    static RoleData Everything(Session session)
    {
        var role = session.Role;
        // All roles of an account share its gems.
        role.RoleInventoryData.Gem = session.Account.Gems;
        return role;
    }
}
