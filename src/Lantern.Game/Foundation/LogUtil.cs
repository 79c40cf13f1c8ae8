namespace Lantern.Game.Foundation;

/// <summary>
/// Writes log entries for troubleshooting; players don't see them. The entries must not contain tokens, secret login numbers, signatures or texts that
/// players wrote.
/// </summary>
public sealed class LogUtil : Singleton<LogUtil>
{
    const int MaxTexts = 100;

    readonly HashSet<string> written = [];

    public static void E(string text) => App.Current.Log(text);

    /// <summary>Writes each text only once per run, and at most <see cref="MaxTexts"/> texts, for faults that can occur again and again.</summary>
    public static void Once(string text)
    {
        var written = GetInstance().written;
        if (written.Count < MaxTexts && written.Add(text))
            E(text);
    }
}
