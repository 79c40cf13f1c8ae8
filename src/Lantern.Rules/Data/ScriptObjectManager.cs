/*
 * Gives the rest of the rules one place to look up game data. Each method passes straight through
 * to a list of the shipped DataTemplate; nothing is cached or filtered here. Singular methods take
 * the index written in an entry, not its position in the list, and plural ones hand out the whole
 * list.
 */
namespace Lantern.Rules.Data;

/// <summary>Finds entries of the game data by index. Returns null if no entry has the index.</summary>
public sealed class ScriptObjectManager : Rules<ScriptObjectManager>
{
    /// <summary>
    /// Evaluated again on each access, so the lookups below follow whatever Shipped returns at that
    /// moment.
    /// </summary>
    public DataTemplate dataTemplate => DataTemplate.Shipped;

    /// <summary>
    /// Callers must handle null, for example when a stored index no longer has an entry.
    /// </summary>
    public SkillTemplate? GetSkillTemplate(int index) => dataTemplate.skillTemplates[index];
    public BuffTemplate? GetBuffTemplate(int index) => dataTemplate.buffTemplates[index];
    public JobTemplate? GetJobTemplate(int index) => dataTemplate.jobTemplates[index];
    /// <summary>
    /// Indexes of equipment carry meaning: SeriesExpansion finds the matching piece of the next
    /// series by keeping the distance to the series index, so renumbering pieces can break
    /// conversions.
    /// </summary>
    public EquipmentTemplate? GetEquipmentTemplate(int index) => dataTemplate.equipmentTemplates[index];
    /// <summary>
    /// Also finds the skill books that SkillBooks adds while loading, at 100,000 plus the skill's
    /// index: the book of skill 25 is item 100,025. Constants such as GachaTemplate.BrokenGlass are
    /// indexes for this lookup too.
    /// </summary>
    public ItemTemplate? GetItemTemplate(int index) => dataTemplate.itemTemplates[index];
    public MapNodeTemplate? GetMapNodeTemplate(int index) => dataTemplate.mapNodeTemplates[index];
    public MonsterTemplate? GetMonsterTemplate(int index) => dataTemplate.monsterTemplates[index];
    public WorldBossTemplate? GetWorldBossTemplate(int index) => dataTemplate.worldBossTemplates[index];
    public DungeonTemplate? GetDungeonTemplate(int index) => dataTemplate.dungeonTemplates[index];
    public ShopTemplate? GetShopTemplate(int index) => dataTemplate.shopTemplates[index];
    public AdventureTemplate? GetAdventureTemplate(int index) => dataTemplate.adventureTemplates[index];
    public GuildHunterBossTemplate? GetGuildHunterBossTemplate(int index) => dataTemplate.guildHunterBossTemplates[index];
    public GuildShareBossTemplate? GetGuildShareBossTemplate(int index) => dataTemplate.GuildShareBossTemplates[index];
    public EffectTemplate? GetEffectTemplate(int index) => dataTemplate.effectTemplates[index];
    public ArtifactTemplate? GetArtifactTemplate(int index) => dataTemplate.artifactTemplates[index];
    public StorageBoxTemplate? GetStorageBoxTemplate(int index) => dataTemplate.storageBoxTemplates[index];
    public ActiveMobsRaidTemplate? GetActiveMobsRaidTemplate(int index) => dataTemplate.activeMobsRaidTemplates[index];
    public GuildDungeonTemplate? GetGuildDungeonTemplate(int index) => dataTemplate.guildDungeonTemplates[index];
    public RaidBossTemplate? GetRaidBossTemplate(int index) => dataTemplate.raidBossTemplates[index];
    public GachaTemplate? GetGachaTemplate(int index) => dataTemplate.gachaTemplates[index];
    public AnotherWorldMonsterTemplate? GetAnotherWorldMonsterTemplate(int index) => dataTemplate.anotherWorldMonsterTemplates[index];

    /// <summary>
    /// The lists are handed on without copying them here, so callers should only read them: adding
    /// or removing entries could change the data for all other users. Jobs, effects, gachas, raid
    /// bosses, guild dungeons, guild share bosses and monsters of the other world have no such
    /// method and are listed through dataTemplate.
    /// </summary>
    public TemplateList<SkillTemplate> GetSkillTemplates() => dataTemplate.skillTemplates;
    public TemplateList<BuffTemplate> GetBuffTemplates() => dataTemplate.buffTemplates;
    public TemplateList<EquipmentTemplate> GetEquipmentTemplates() => dataTemplate.equipmentTemplates;
    public TemplateList<ItemTemplate> GetItemTemplates() => dataTemplate.itemTemplates;
    public TemplateList<MapNodeTemplate> GetMapNodeTemplates() => dataTemplate.mapNodeTemplates;
    public TemplateList<MonsterTemplate> GetMonsterTemplates() => dataTemplate.monsterTemplates;
    public TemplateList<WorldBossTemplate> GetWorldBossTemplates() => dataTemplate.worldBossTemplates;
    public TemplateList<DungeonTemplate> GetDungeonTemplates() => dataTemplate.dungeonTemplates;
    public TemplateList<ShopTemplate> GetShopTemplates() => dataTemplate.shopTemplates;
    public TemplateList<AdventureTemplate> GetAdventureTemplates() => dataTemplate.adventureTemplates;
    public TemplateList<GuildHunterBossTemplate> GetGuildHunterBossTemplates() => dataTemplate.guildHunterBossTemplates;
    public TemplateList<ArtifactTemplate> GetArtifactTemplates() => dataTemplate.artifactTemplates;
    public TemplateList<StorageBoxTemplate> GetStorageBoxTemplates() => dataTemplate.storageBoxTemplates;
    public TemplateList<ActiveMobsRaidTemplate> GetActiveMobsRaidTemplates() => dataTemplate.activeMobsRaidTemplates;
}
