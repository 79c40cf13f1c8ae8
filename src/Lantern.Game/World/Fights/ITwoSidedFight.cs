namespace Lantern.Game.World;

/// <summary>The state of a fight between heroes, for the views that show it.</summary>
public interface ITwoSidedFight
{
    IReadOnlyList<Duelist> Own { get; }

    IReadOnlyList<Duelist> Foes { get; }

    /// <summary>While fighters are being loaded from the server, the share already loaded, from 0 to 1. Otherwise null.</summary>
    float? LoadedShare { get; }

    /// <summary>Null if the fight has no time limit.</summary>
    long? SecondsLeft { get; }

    /// <summary>Null until the fight is over.</summary>
    bool? IsWon { get; }

    /// <summary>The untranslated word for the result, shown when the fight is over.</summary>
    string ResultWord { get; }

    /// <summary>A short translated text about the consequences of the result. It may be empty.</summary>
    string ResultNote { get; }

    /// <summary>Called when the player wants to leave the fight.</summary>
    void GiveUp();

    /// <summary>Wraps an action that runs later. The returned action does nothing once this fight is over.</summary>
    Action IfStillRunning(Action action);
}
