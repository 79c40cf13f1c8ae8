namespace Lantern.Gallery.Scenes.World;

/// <summary>Dungeons, raids and other worlds.</summary>
public sealed class Challenges() : Catalogue("挑战", data => data.dungeonTemplates, data => data.activeMobsRaidTemplates, data => data.raidBossTemplates,
    data => data.guildDungeonTemplates, data => data.guildDungeonRoomTemplates, data => data.anotherWorldMonsterTemplates,
    data => data.adventureTemplates, data => data.mapTreasureTemplates);
