using System.Collections.Concurrent;
using System.Collections.Frozen;
using Lantern.Game.Combat.Show.Bosses;
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Heroes;
using Lantern.Game.Combat.Show.Monsters;
using Lantern.Game.Combat.Show.Moves;

namespace Lantern.Game.Combat.Show;

/// <summary>Which figure a look stands for, by the name of its silhouette. Where none was drawn by hand, the silhouette itself hops.</summary>
public static class FigureBook
{
    /// <summary>Drawn when one of their land is first asked for.</summary>
    static readonly FrozenDictionary<string, Func<FigureKind>> drawn = new Dictionary<string, Func<FigureKind>>
    {
        ["guardian"] = static () => Guardian.Kind,
        ["ranger"] = static () => Ranger.Kind,
        ["fire-mage"] = static () => FireMage.Kind,
        ["lantern-priest"] = static () => Priest.Kind,
        ["barbarian"] = static () => Warrior.Kind,
        ["ninja-heroic-stance"] = static () => Thief.Kind,
        ["djinn"] = static () => WindSpirit.Kind,
        ["deku-tree"] = static () => ForestSpirit.Kind,
        ["robe"] = static () => Wizard.Kind,
        [""] = static () => Meadow.Imp,
        ["imp"] = static () => Meadow.Imp,
        ["snake"] = static () => Meadow.Snake,
        ["boar"] = static () => Meadow.Boar,
        ["scarecrow"] = static () => Meadow.Scarecrow,
        ["werewolf"] = static () => DarkWood.MoonWolf,
        ["ghost"] = static () => DarkWood.Wisp,
        ["angular-spider"] = static () => DarkWood.Spider,
        ["hooded-figure"] = static () => DarkWood.Robber,
        ["robber"] = static () => DarkWood.Chief,
        ["fireflake"] = static () => Meadow.Firefly,
        ["scorpion"] = static () => Desert.Scorpion,
        ["sand-snake"] = static () => Desert.Python,
        ["dust-cloud"] = static () => Desert.Mirage,
        ["egyptian-sphinx"] = static () => Desert.TombGuardian,
        ["golem-head"] = static () => Desert.ClaySoldier,
        ["vulture"] = static () => Desert.Vulture,
        ["evil-tree"] = static () => LanternWood.TreeDemon,
        ["asian-lantern"] = static () => LanternWood.LanternGhost,
        ["fox-head"] = static () => LanternWood.Fox,
        ["lion"] = static () => LanternWood.StoneLion,
        ["duality-mask"] = static () => LanternWood.PaintedSkin,
        ["wolf-head"] = static () => Snowfield.SnowWolf,
        ["ice-golem"] = static () => Snowfield.IceSpirit,
        ["person-in-blizzard"] = static () => Snowfield.SnowWoman,
        ["sasquatch"] = static () => Snowfield.SnowApe,
        ["crab"] = static () => Shore.Crab,
        ["oyster-pearl"] = static () => Shore.ClamMaiden,
        ["mermaid"] = static () => Shore.Merfolk,
        ["triton-head"] = static () => Shore.SeaYaksha,
        ["samurai-helmet"] = static () => DragonLand.BambooGuard,
        ["eagle-emblem"] = static () => DragonLand.ThunderBird,
        ["lizardman"] = static () => DragonLand.DragonGuard,
        ["mounted-knight"] = static () => DragonLand.CloudGeneral,
        ["rat"] = static () => DragonLand.FireRat,
        ["black-knight-helm"] = static () => DragonLand.GateGeneral,
        ["wyvern"] = static () => Dragons.Young,
        ["dragon-head"] = static () => Dragons.Old,
        ["sea-serpent"] = static () => Dragons.Jiao,
        ["sea-dragon"] = static () => Dragons.Jiao,
        ["spiked-dragon-head"] = static () => Dragons.Torch,
        ["gargoyle"] = static () => Judges.MountainDemon,
        ["skeleton-inside"] = static () => Judges.BoneLady,
        ["minotaur"] = static () => Judges.BullDemon,
        ["executioner-hood"] = static () => Judges.FacelessJudge,
        ["manacles"] = static () => Judges.Impermanence,
        ["witch-face"] = static () => Judges.MengPo,
        ["axe-swing"] = static () => Judges.Xingtian,
        ["eclipse-flare"] = static () => Judges.Hanba,
        ["burning-skull"] = static () => Judges.Hanba,
        ["evil-bat"] = static () => Underground.Bat,
        ["puppet"] = static () => Underground.PaperMan,
        ["sea-turtle"] = static () => Underground.Turtle,
        ["shambling-zombie"] = static () => Underground.FrozenCorpse,
        ["shrimp"] = static () => Underground.Shrimp,
        ["skeleton"] = static () => Underground.Skeleton,
        ["velociraptor"] = static () => Underground.BoneDragon,
        ["fairy"] = static () => Underground.Fairy,
        ["fox"] = static () => Underground.FoxCub,
        ["saber-toothed-cat-head"] = static () => WildOnes.Nian,
        ["tiger-head"] = static () => WildOnes.Qiongqi,
        ["oni"] = static () => WildOnes.Taowu,
        ["shambling-mound"] = static () => WildOnes.Hundun,
        ["carnivore-mouth"] = static () => WildOnes.Taotie,
        ["hydra"] = static () => WildOnes.Xiangliu,
    }.ToFrozenDictionary();

    static readonly ConcurrentDictionary<string, FigureKind> cutOut = [];

    static readonly ConcurrentDictionary<(string, FigureOrnament), Cutout> skins = [];

    public static FigureKind Of(CombatModuleTemplate look) => drawn.TryGetValue(look.icon, out var kind) ? kind() : cutOut.GetOrAdd(look.icon, CutOut);

    /// <summary>The figure of a look with all that its skin adds.</summary>
    internal static Cutout Dress(CombatModuleTemplate look) => look.ornament == FigureOrnament.None
        ? Of(look).Cutout
        : skins.GetOrAdd((look.icon, look.ornament), static (key, look) => Of(look).Cutout.Before(Ornament.Of(key.Item2)), look);

    static FigureKind CutOut(string icon) => new()
    {
        Cutout = Cutout.Of(icon),
        Walk = Drifter.Hop,
        Attack = Drifter.Stomp,
        Flinch = Drifter.Flinch,
    };
}
