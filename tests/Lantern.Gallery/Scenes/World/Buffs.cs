namespace Lantern.Gallery.Scenes.World;

/// <summary>What fighters carry for a while.</summary>
public sealed class Buffs() : Catalogue("状态", data => data.buffTemplates);
