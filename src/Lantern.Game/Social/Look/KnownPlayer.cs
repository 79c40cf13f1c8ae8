namespace Lantern.Game.Social;

/// <summary>What lists tell of another player.</summary>
public sealed record KnownPlayer(long RoleId, string Name, int Job, int Skin, int Level, bool IsOnline = true);
