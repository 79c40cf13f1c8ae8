/*
 * Lists the buff templates of the game data through Catalogue.
 */
namespace Lantern.Gallery.Scenes.World;

public sealed class Buffs() : Catalogue("状态", data => data.buffTemplates);
