namespace Lantern.Gallery.Scenes.World;

/// <summary>All buffs.</summary>
public sealed class Buffs() : Catalogue("状态", data => data.buffTemplates);
