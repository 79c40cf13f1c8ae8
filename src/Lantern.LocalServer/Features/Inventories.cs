namespace Lantern.LocalServer.Features;

/// <summary>What a role carries, wears and stores.</summary>
static class Inventories
{
    public static void Add(Routes routes)
    {
        routes.On(60015, Everything);
        routes.On(60011, session => session.Get<BagData>());
        routes.On(67000, session => session.Get<RoleStorageData>());
    }

    static RoleData Everything(Session session)
    {
        var role = session.Role;
        // All roles of an account share its gems.
        role.RoleInventoryData.Gem = session.Account.Gems;
        return role;
    }
}
