namespace Lantern.LocalServer.Features;

/// <summary>Where the roles are.</summary>
static class Maps
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.JoinGame, Enter);
        routes.On(Messages.MapBoxDisplay, session => new MapBoxDisplayInfo { MapIndex = session.Role.MapData.MapIndex });
        routes.On(Messages.OwnMapBox, _ => new MapBoxInfo());
    }

    /// <summary>The role's challenge points are kept in this message.</summary>
    static RoleJoinGameData Enter(Session session)
    {
        session.Enter();
        return new(session.Get<RoleJoinGameData>()) { MapData = session.Role.MapData, TeamData = Parties.Of(session) };
    }
}
