namespace Lantern.Gallery.Scenes.World;

/// <summary>All pieces of equipment and their sets.</summary>
public sealed class Gear() : Catalogue("装备", data => data.equipmentTemplates, data => data.equipmentSetTemplates);
