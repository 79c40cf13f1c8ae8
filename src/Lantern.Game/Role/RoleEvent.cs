namespace Lantern.Game.Role;

/// <summary>Reported to the listeners of <see cref="RoleInGame"/> when a role enters or leaves the game.</summary>
public enum RoleEvent
{
    /// <summary>A different role than before is about to enter the game. Discard the data of the previous role.</summary>
    Changes,

    /// <summary>The server has let the role in. Its party and map are handled next.</summary>
    Enters,

    /// <summary>The player goes back to the role list.</summary>
    Leaves,
}
