namespace Lantern.LocalServer.State;

/// <summary>Who plays a role, as one who reads.</summary>
sealed class Reader
{
    public LanguageType Language;
}
