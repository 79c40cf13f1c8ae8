namespace Lantern.Game.Role;

/// <summary>What becomes of the role that plays.</summary>
public enum RoleStep
{
    /// <summary>Another one than last time is about to enter the game: what belongs to the last one is forgotten.</summary>
    Changes,

    /// <summary>The server has let it in, for the first time or again. Its party and its map come next.</summary>
    Enters,

    /// <summary>The player goes back to the role list.</summary>
    Leaves,
}
