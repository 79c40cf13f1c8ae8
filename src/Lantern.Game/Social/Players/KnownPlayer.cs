namespace Lantern.Game.Social;

/// <summary>What a list shows about a player. <see cref="IsOnline"/> is null if it is unknown.</summary>
public sealed record KnownPlayer(long RoleId, string Name, int Job, int Skin, int Level, bool? IsOnline = null);
