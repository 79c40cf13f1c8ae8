namespace Lantern.LocalServer;

/// <summary>
/// Ends a request that the rules forbid; nothing of it is kept. The player reads the text, whichever road he came: write
/// <c>throw new Refusal($"魂力要求:{level}")</c>.
/// </summary>
sealed class Refusal : Exception
{
    public Refusal(Phrase text) : this(400) => Text = text;

    /// <summary>Without a text, for what no honest client asks, or explains by itself. The reason is for requests that can fail in several ways.</summary>
    public Refusal(int status, int? reason = null) : base($"Refused with status {status}.") => (Status, Reason) = (status, reason);

    public Phrase? Text { get; }
    public int Status { get; }
    public int? Reason { get; }

    /// <summary>For a rule that says why something can't be done, and nothing when it can.</summary>
    public static void If(string? limit)
    {
        if (limit is not null)
            throw new Refusal(limit);
    }

    public static Refusal Because(int reason) => new(400, reason);
}
