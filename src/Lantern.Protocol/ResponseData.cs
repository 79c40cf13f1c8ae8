namespace Lantern.Protocol;

/// <summary>A reply in JSON. With code 200, <paramref name="data"/> contains a record as JSON text, otherwise a text for the player.</summary>
public sealed record ResponseData(int code, string? data) : SecretRecord;
