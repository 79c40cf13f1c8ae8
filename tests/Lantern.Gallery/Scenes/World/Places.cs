namespace Lantern.Gallery.Scenes.World;

/// <summary>All places on both world maps.</summary>
public sealed class Places() : Catalogue("世界地图", data => data.mapNodeTemplates);
