namespace Lantern.Game.Role;

/// <summary>Reported to the listeners of <see cref="RoleInGame"/> when a role enters or leaves the game.</summary>
public enum RoleStep
{
    /// <summary>A role is about to enter the game that isn't the one that was there before. Discard the data of the previous role.</summary>
    Changes,

    /// <summary>The server has let the role in. Its party and map are handled next.</summary>
    Enters,

    /// <summary>The player goes back to the role list.</summary>
    Leaves,
}
