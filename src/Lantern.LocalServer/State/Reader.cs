namespace Lantern.LocalServer.State;

/// <summary>Remembers the language of a role's player for the time while the player is offline.</summary>
sealed class Reader
{
    public LanguageType Language;
}
