namespace Lantern.LocalServer.Features.Talk;

/// <summary>What somebody has a line for. Behind it stands what the line names, in that order.</summary>
enum Occasion
{
    /// <summary>His job and level.</summary>
    SeeksParty,
    /// <summary>His guild.</summary>
    SeeksMembers,
    /// <summary>The piece and its forge level.</summary>
    Forged,
    /// <summary>The piece.</summary>
    Broke,
    /// <summary>The thing, and the box that it was in.</summary>
    Found,
    /// <summary>His level.</summary>
    Grew,
    /// <summary>The monster and its place.</summary>
    Felled,
    /// <summary>The thing.</summary>
    Sells,

    // From here on to somebody, whose name comes first.
    Welcome,
    /// <summary>The level.</summary>
    NewLevel,
    NewPlace,
    /// <summary>The thing.</summary>
    NewPiece,
    /// <summary>The piece and its forge level.</summary>
    NewForge,
    Greeting,
    Called,

    // Answers without a name.
    Thanks,
    Bye,
    /// <summary>He leaves the party himself.</summary>
    Leaves,
    Coming,
    NotComing,
    /// <summary>Where he is, and his level.</summary>
    Whereabouts,
    /// <summary>A place that suits whoever has asked.</summary>
    Unsure,
    Chat,
}
