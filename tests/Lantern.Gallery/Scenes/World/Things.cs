namespace Lantern.Gallery.Scenes.World;

/// <summary>Materials, potions, boxes, tickets and books.</summary>
public sealed class Things() : Catalogue("道具", data => data.itemTemplates);
