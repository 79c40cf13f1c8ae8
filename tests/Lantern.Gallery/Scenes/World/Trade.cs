namespace Lantern.Gallery.Scenes.World;

/// <summary>Shops, draws, enchanting, storage and artifacts.</summary>
public sealed class Trade() : Catalogue("交易", data => data.shopTemplates, data => data.gachaTemplates, data => data.enchantTemplates,
    data => data.storageBoxTemplates, data => data.artifactTemplates);
