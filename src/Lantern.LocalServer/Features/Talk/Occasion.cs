namespace Lantern.LocalServer.Features.Talk;

/// <summary>Occasions on which computer players speak. The comments name the values for the placeholders {0}, {1} and {2} of the lines.</summary>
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
    Defeated,
    /// <summary>The item.</summary>
    Sells,

    // These lines address someone, whose name is always the first value.
    Welcome,
    /// <summary>The player's new level.</summary>
    NewLevel,
    NewPlace,
    /// <summary>The item.</summary>
    NewItem,
    /// <summary>The piece and its forge level.</summary>
    NewForge,
    Greeting,
    Mentioned,

    // These lines don't contain the name of the person addressed.
    Thanks,
    Bye,
    /// <summary>The speaker leaves the party. No values.</summary>
    Leaves,
    WouldJoin,
    WouldNotJoin,
    /// <summary>The speaker's place and level.</summary>
    Whereabouts,
    /// <summary>A place that suits the player who has asked.</summary>
    OtherQuestion,
    Chat,
}
