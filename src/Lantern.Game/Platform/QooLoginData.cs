namespace Lantern.Game.Platform;

/// <summary>The part of QooApp's answer that describes the player.</summary>
public sealed record QooLoginData(string user_id, string? name, string avatar, bool is_anonymous, bool purchased, long issued);
