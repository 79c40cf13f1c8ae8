namespace Lantern.Game.Foundation.Words;

/// <summary>Shows its texts again whenever the player has chosen another language.</summary>
public interface ITranslated
{
    void Translate();
}
