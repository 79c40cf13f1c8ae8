namespace Lantern.Game.Net;

/// <summary>Every reply in JSON: 200 with a record of its own as text in <paramref name="data"/>, or another code with a text for the player.</summary>
public sealed record ResponseData(int code, string? data)
{
    /// <summary>Says nothing: the data of a sign-in is as good as a password.</summary>
    public override string ToString() => nameof(ResponseData);
}
