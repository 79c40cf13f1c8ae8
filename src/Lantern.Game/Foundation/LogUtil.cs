namespace Lantern.Game.Foundation;

/// <summary>
/// Notes for whoever looks into a fault; no player sees them. They say what went wrong and where, never a token, a login
/// number, a signature or what a player wrote.
/// </summary>
public sealed class LogUtil : Singleton<LogUtil>
{
    const int MostRemembered = 100;

    readonly HashSet<string> written = [];

    public static void E(string text) => App.Current.Log(text);

    /// <summary>For what may happen again and again: each text is written once in a run.</summary>
    public static void Once(string text)
    {
        var written = GetInstance().written;
        if (written.Count < MostRemembered && written.Add(text))
            E(text);
    }
}
