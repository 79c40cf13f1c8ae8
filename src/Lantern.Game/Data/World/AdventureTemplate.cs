/*
 * Describes an adventure: when it unlocks, the stage it starts on, how many monsters it has, the
 * weighted lists of normal, special and boss monsters, and those listed under "always".
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

public sealed class AdventureTemplate : IndexTemplate
{
    public IntValue unlockLevel;
    [Short("open")] public bool isOpen;
    /// <summary>
    /// Null when no stage is written.
    /// </summary>
    [Short("stage")] public MapModuleTemplate? startBaseMapModule;
    public int baseMobNumber = 3;
    public int extraMobNumber = 1;
    public FloatValue baseDropRateScale;
    [Short("node")] public List<AdventureRarityRateInfo> adventureRarityRateInfos = [];
    [Short("mob")] public List<AdventureRandomMobInfo> normalMobs = [];
    [Short("specialMob")] public List<AdventureRandomMobInfo> specialMobs = [];
    [Short("boss")] public List<AdventureRandomMobInfo> lastBoss = [];
    [Short("always")] public List<AdventureGlobalMobInfo> globalMobInfos = [];
    /// <summary>
    /// Each MapNodeTemplate can in turn name an adventure in its adventureTemplate.
    /// </summary>
    [Short("at")] public List<MapNodeTemplate> mapNodeTemplates = [];
}
