namespace Lantern.Game.World;

/// <summary>What can be seen of any fight of heroes against heroes.</summary>
public interface ITwoSidedFight
{
    IReadOnlyList<Duelist> Own { get; }

    IReadOnlyList<Duelist> Foes { get; }

    /// <summary>The share of the fighters that the server has sent, as long as some are missing.</summary>
    float? Loaded { get; }

    /// <summary>Nothing where only the last blow ends it.</summary>
    long? SecondsLeft { get; }

    /// <summary>Nothing until it is over.</summary>
    bool? IsWon { get; }

    /// <summary>What is said when it is over.</summary>
    string ResultWord { get; }

    /// <summary>What it has changed, if that is known at once.</summary>
    string Gain { get; }

    /// <summary>The player has had enough.</summary>
    void GiveUp();

    /// <summary>For whatever comes later: it does nothing once this fight is over.</summary>
    Action WhileHeld(Action step);
}
