namespace Lantern.Game.Foundation.Words;

/// <summary>Shows its texts again whenever the player has chosen another language.</summary>
public interface ITranslated
{
    void Translate();
}

/// <summary>One that is written by hand, also with what the hero is too weak for: it is written again when he rises.</summary>
public interface IWritten : ITranslated;
