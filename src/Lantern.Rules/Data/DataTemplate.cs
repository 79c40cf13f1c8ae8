using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data;

/// <summary>The game data. Each list holds one kind of entry and is loaded from the files with the name in its attribute.</summary>
public sealed class DataTemplate
{
    static readonly Lazy<DataTemplate> shipped = new(() => DataLoader.Load(Assets.PathOf("data")));

    // Loaded first, because entries whose names begin with "*" are created once for each series.
    [Short("series")] public readonly TemplateList<SeriesTemplate> seriesTemplates = new();

    [Short("recipes")] public readonly TemplateList<CombineTargetDetail> combineTargetDetails = new();
    [Short("skills")] public readonly TemplateList<SkillTemplate> skillTemplates = new();
    [Short("buffs")] public readonly TemplateList<BuffTemplate> buffTemplates = new();
    [Short("jobs")] public readonly TemplateList<JobTemplate> jobTemplates = new();
    [Short("equipment")] public readonly TemplateList<EquipmentTemplate> equipmentTemplates = new();
    [Short("equipment-sets")] public readonly TemplateList<EquipmentSetTemplate> equipmentSetTemplates = new();
    [Short("items")] public readonly TemplateList<ItemTemplate> itemTemplates = new();
    [Short("map-nodes")] public readonly TemplateList<MapNodeTemplate> mapNodeTemplates = new();
    [Short("monsters")] public readonly TemplateList<MonsterTemplate> monsterTemplates = new();
    [Short("world-bosses")] public readonly TemplateList<WorldBossTemplate> worldBossTemplates = new();
    [Short("dungeons")] public readonly TemplateList<DungeonTemplate> dungeonTemplates = new();
    [Short("shops")] public readonly TemplateList<ShopTemplate> shopTemplates = new();
    [Short("adventures")] public readonly TemplateList<AdventureTemplate> adventureTemplates = new();
    [Short("guild-hunter-bosses")] public readonly TemplateList<GuildHunterBossTemplate> guildHunterBossTemplates = new();
    [Short("guild-share-bosses")] public readonly TemplateList<GuildShareBossTemplate> GuildShareBossTemplates = new();
    [Short("artifacts")] public readonly TemplateList<ArtifactTemplate> artifactTemplates = new();
    [Short("storage-boxes")] public readonly TemplateList<StorageBoxTemplate> storageBoxTemplates = new();
    [Short("mobs-raids")] public readonly TemplateList<ActiveMobsRaidTemplate> activeMobsRaidTemplates = new();
    [Short("enchants")] public readonly TemplateList<EnchantTemplate> enchantTemplates = new();
    [Short("guild-dungeons")] public readonly TemplateList<GuildDungeonTemplate> guildDungeonTemplates = new();
    [Short("guild-dungeon-rooms")] public readonly TemplateList<GuildDungeonRoomTemplate> guildDungeonRoomTemplates = new();
    [Short("raid-bosses")] public readonly TemplateList<RaidBossTemplate> raidBossTemplates = new();
    [Short("gem-store")] public readonly TemplateList<GemStoreItem> gemStoreItems = new();
    [Short("gachas")] public readonly TemplateList<GachaTemplate> gachaTemplates = new();
    [Short("another-world")] public readonly TemplateList<AnotherWorldMonsterTemplate> anotherWorldMonsterTemplates = new();
    [Short("treasures")] public readonly TemplateList<MapTreasureTemplate> mapTreasureTemplates = new();

    // The next three are used only by the local server.
    [Short("sign-in")] public readonly TemplateList<SignInTemplate> signInTemplates = new();
    [Short("gift-codes")] public readonly TemplateList<GiftCodeTemplate> giftCodeTemplates = new();
    [Short("announcements")] public readonly TemplateList<AnnouncementTemplate> announcementTemplates = new();

    [Short("forge-stars")] public readonly TemplateList<StarItem> starItems = new();

    // Mostly reached through references from the entries above, not by indexes in messages.
    [Short("random-stats")] public readonly TemplateList<RandomStateTemplate> randomStateTemplates = new();
    [Short("stat-coefficients")] public readonly TemplateList<StateCoefficientTemplate> stateCoefficientTemplates = new();
    [Short("effects")] public readonly TemplateList<EffectTemplate> effectTemplates = new();
    [Short("lands")] public readonly TemplateList<LandTemplate> landTemplates = new();
    [Short("stages")] public readonly TemplateList<MapModuleTemplate> mapModuleTemplates = new();

    /// <summary>The data that ships with the game. Loaded at the first access, once per process. Thread-safe.</summary>
    public static DataTemplate Shipped => shipped.Value;

    /// <summary>Returns the item with the index and type given in a message, or null. Equipment and other items can have the same index.</summary>
    public ItemTemplate? FindItem(int index, int itemType) => itemType == (int)ItemType.Equipment ? equipmentTemplates[index] : itemTemplates[index];

    /// <summary>Returns the hardest mobs raid for a soul level, or the easiest if the level is too low for all of them.</summary>
    public ActiveMobsRaidTemplate? FindMobsRaid(int soulLevel) =>
        activeMobsRaidTemplates.Where(raid => raid.unlockLevel.Value <= soulLevel).MaxBy(static raid => raid.unlockLevel.Value)
            ?? activeMobsRaidTemplates.MinBy(static raid => raid.unlockLevel.Value);
}
