namespace Lantern.LocalServer.Features;

/// <summary>What a role carries and wears.</summary>
static class Inventories
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.WholeRole, session => session.Role);
        routes.Share(Messages.Bags);
    }
}
