namespace Lantern.Game.Social;

/// <summary>What lists contain about a player. <see cref="IsOnline"/> is null in lists that don't contain it.</summary>
public sealed record KnownPlayer(long RoleId, string Name, int Job, int Skin, int Level, bool? IsOnline = null);
