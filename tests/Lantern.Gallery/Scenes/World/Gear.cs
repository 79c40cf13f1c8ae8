namespace Lantern.Gallery.Scenes.World;

/// <summary>Everything that is worn.</summary>
public sealed class Gear() : Catalogue("装备", data => data.equipmentTemplates, data => data.equipmentSetTemplates);
