namespace Lantern.Game.Role;

/// <summary>A step in the life of the current role.</summary>
public enum RoleStep
{
    /// <summary>Another role than last time is about to enter the game. Data of the last one must be discarded.</summary>
    Changes,

    /// <summary>The server has let the role in. Its party and map are handled next.</summary>
    Enters,

    /// <summary>The player goes back to the role list.</summary>
    Leaves,
}
