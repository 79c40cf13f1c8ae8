namespace Lantern.Protocol;

/// <summary>Every reply in JSON: 200 with a record of its own as text in <paramref name="data"/>, or another code with a text for the player.</summary>
public sealed record ResponseData(int code, string? data) : SecretRecord;
