using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data;

/// <summary>The game's static data: one list a kind, each from the files of that name.</summary>
public sealed class DataTemplate
{
    static readonly Lazy<DataTemplate> shipped = new(() => DataLoader.Load(Assets.PathOf("data")));

    // First, since what follows is named after it.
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

    // What the local server has to give and to say.
    [Short("sign-in")] public readonly TemplateList<SignInTemplate> signInTemplates = new();
    [Short("gift-codes")] public readonly TemplateList<GiftCodeTemplate> giftCodeTemplates = new();
    [Short("announcements")] public readonly TemplateList<AnnouncementTemplate> announcementTemplates = new();

    [Short("forge-stars")] public readonly TemplateList<StarItem> starItems = new();

    // What the entries above name, but the client never looks up by number.
    [Short("random-stats")] public readonly TemplateList<RandomStateTemplate> randomStateTemplates = new();
    [Short("stat-coefficients")] public readonly TemplateList<StateCoefficientTemplate> stateCoefficientTemplates = new();
    [Short("effects")] public readonly TemplateList<EffectTemplate> effectTemplates = new();
    [Short("lands")] public readonly TemplateList<LandTemplate> landTemplates = new();
    [Short("stages")] public readonly TemplateList<MapModuleTemplate> mapModuleTemplates = new();

    /// <summary>The data that comes with the game, read once for all programs of the process. May be asked for on any thread.</summary>
    public static DataTemplate Shipped => shipped.Value;

    /// <summary>What a message names by number and type: equipment has numbers of its own.</summary>
    public ItemTemplate? FindItem(int index, int itemType) => itemType == (int)ItemType.Equipment ? equipmentTemplates[index] : itemTemplates[index];
}
