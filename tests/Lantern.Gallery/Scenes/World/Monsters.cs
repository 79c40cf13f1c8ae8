namespace Lantern.Gallery.Scenes.World;

/// <summary>Monsters, world bosses and guild bosses.</summary>
public sealed class Monsters() : Catalogue("图鉴", data => data.monsterTemplates, data => data.worldBossTemplates, data => data.guildHunterBossTemplates,
    data => data.GuildShareBossTemplates);
