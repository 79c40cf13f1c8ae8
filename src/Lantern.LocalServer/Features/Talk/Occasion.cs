namespace Lantern.LocalServer.Features.Talk;

/// <summary>Occasions on which computer players speak. The comments name the values for the placeholders of the lines, from {0} on.</summary>
enum Occasion
{
    /// <summary>The speaker's job and level.</summary>
    SeeksParty,
    /// <summary>The speaker's guild.</summary>
    SeeksMembers,
    /// <summary>The piece and its forge level.</summary>
    Forged,
    /// <summary>The piece.</summary>
    Broke,
    /// <summary>The item, and the box that contained it.</summary>
    Found,
    /// <summary>The speaker's level.</summary>
    LevelledUp,
    /// <summary>The monster and its place.</summary>
    Victory,
    /// <summary>The item.</summary>
    Sells,

    // These lines address a player, whose name is always {0}. The comments name the values from {1} on.
    NewPlayer,
    /// <summary>The player's new level.</summary>
    NewLevel,
    /// <summary>The place that the player has reached.</summary>
    NewPlace,
    /// <summary>The item.</summary>
    NewItem,
    /// <summary>The piece and its forge level.</summary>
    NewForge,
    Greeting,
    Mentioned,

    // These lines don't contain the name of the person addressed.
    Thanked,
    Bye,
    /// <summary>No values. The speaker leaves the party.</summary>
    Leaves,
    WouldJoin,
    WouldNotJoin,
    /// <summary>The speaker's place and level.</summary>
    Whereabouts,
    /// <summary>A place that suits the player who has asked.</summary>
    OtherQuestion,
    SmallTalk,
}
