namespace Lantern.LocalServer.Features;

/// <summary>What everyone may know about a role, whether it belongs to a player or a computer player.</summary>
sealed record RoleCard(long Id, string Name, int JobId, int SkinIndex, int Level, int SoulLevel, int HunterValue, string Guild, bool IsOnline)
{
    public static RoleCard Of(Session role)
    {
        var state = role.Role.StateData;
        return new(state.Id, state.Name, state.JobId, state.SkinIndex, state.Level, state.UnlockLevel, state.AttackPower, state.GuildName, role.IsOnline);
    }

    /// <summary>Returns a role's entry for lists of party members.</summary>
    public static RoleBaseInfo InfoOf(Session role)
    {
        var card = Of(role);
        return new()
        {
            RoleId = card.Id,
            RoleLevel = card.Level,
            RoleUnlockLevel = card.SoulLevel,
            RoleName = card.Name,
            RoleJobIndex = card.JobId,
            RoleSkinIndex = card.SkinIndex,
        };
    }

    /// <summary>Returns the cards of all roles in the world.</summary>
    public static List<RoleCard> All(Session session)
    {
        ComputerPlayers.All(session);
        return session.All<RoleData>().ConvertAll(role => Of(session.For(role.StateData.Id)));
    }
}
