namespace Lantern.Game.Social;

/// <summary>What lists tell of another player. Some don't say whether he is in the game.</summary>
public sealed record KnownPlayer(long RoleId, string Name, int Job, int Skin, int Level, bool? IsOnline = null);
