namespace Lantern.LocalServer;

/// <summary>
/// Thrown to reject a request. Its changes are rolled back, and the player reads the text whether the request came over TCP or HTTP:
/// <c>throw new Refusal($"魂力要求:{level}")</c>.
/// </summary>
sealed class Refusal : Exception
{
    public Refusal(Phrase text) : this(400) => Text = text;

    /// <summary>
    /// Creates a refusal without a text, for requests that a correct client never sends or whose failure the client explains itself.
    /// If there are several possible causes, <paramref name="reason"/> tells the client which one it is.
    /// </summary>
    public Refusal(int status, int? reason = null) : base($"Refused with status {status}.") => (Status, Reason) = (status, reason);

    public Phrase? Text { get; }
    public int Status { get; }
    public int? Reason { get; }

    /// <summary>Throws a refusal with the given text, if there is one. Rules return null for what is allowed.</summary>
    public static void If(string? text)
    {
        if (text is not null)
            throw new Refusal(text);
    }

    public static Refusal Because(int reason) => new(400, reason);
}
