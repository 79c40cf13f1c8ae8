using System.Collections.Concurrent;
using Lantern.Game.Combat.Show.Bosses;
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Heroes;
using Lantern.Game.Combat.Show.Monsters;
using Lantern.Game.Combat.Show.Moves;

namespace Lantern.Game.Combat.Show;

/// <summary>Which figure a look stands for, by the name of its silhouette. Where none was drawn by hand, the silhouette itself hops.</summary>
public static partial class FigureBook
{
    static readonly ConcurrentDictionary<string, FigureKind> kinds = new(new Dictionary<string, FigureKind>
    {
        ["guardian"] = Guardian.Kind,
        ["ranger"] = Ranger.Kind,
        ["fire-mage"] = FireMage.Kind,
        ["lantern-priest"] = Priest.Kind,
        ["barbarian"] = Warrior.Kind,
        ["ninja-heroic-stance"] = Thief.Kind,
        ["djinn"] = WindSpirit.Kind,
        ["deku-tree"] = ForestSpirit.Kind,
        ["robe"] = Wizard.Kind,
        [""] = Meadow.Imp,
        ["imp"] = Meadow.Imp,
        ["snake"] = Meadow.Snake,
        ["boar"] = Meadow.Boar,
        ["scarecrow"] = Meadow.Scarecrow,
        ["werewolf"] = DarkWood.MoonWolf,
        ["ghost"] = DarkWood.Wisp,
        ["angular-spider"] = DarkWood.Spider,
        ["hooded-figure"] = DarkWood.Robber,
        ["robber"] = DarkWood.Chief,
        ["fireflake"] = Meadow.Firefly,
        ["scorpion"] = Desert.Scorpion,
        ["sand-snake"] = Desert.Python,
        ["dust-cloud"] = Desert.Mirage,
        ["egyptian-sphinx"] = Desert.TombGuardian,
        ["golem-head"] = Desert.ClaySoldier,
        ["vulture"] = Desert.Vulture,
        ["evil-tree"] = LanternWood.TreeDemon,
        ["asian-lantern"] = LanternWood.LanternGhost,
        ["fox-head"] = LanternWood.Fox,
        ["lion"] = LanternWood.StoneLion,
        ["duality-mask"] = LanternWood.PaintedSkin,
        ["wolf-head"] = Snowfield.SnowWolf,
        ["ice-golem"] = Snowfield.IceSpirit,
        ["person-in-blizzard"] = Snowfield.SnowWoman,
        ["sasquatch"] = Snowfield.SnowApe,
        ["crab"] = Shore.Crab,
        ["oyster-pearl"] = Shore.ClamMaiden,
        ["mermaid"] = Shore.Merfolk,
        ["triton-head"] = Shore.SeaYaksha,
        ["samurai-helmet"] = DragonLand.BambooGuard,
        ["eagle-emblem"] = DragonLand.ThunderBird,
        ["lizardman"] = DragonLand.DragonGuard,
        ["mounted-knight"] = DragonLand.CloudGeneral,
        ["rat"] = DragonLand.FireRat,
        ["black-knight-helm"] = DragonLand.GateGeneral,
        ["wyvern"] = Dragons.Young,
        ["dragon-head"] = Dragons.Old,
        ["sea-serpent"] = Dragons.Jiao,
        ["sea-dragon"] = Dragons.Jiao,
        ["spiked-dragon-head"] = Dragons.Torch,
        ["gargoyle"] = Judges.MountainDemon,
        ["skeleton-inside"] = Judges.BoneLady,
        ["minotaur"] = Judges.BullDemon,
        ["executioner-hood"] = Judges.FacelessJudge,
        ["witch-face"] = Judges.MengPo,
        ["axe-swing"] = Judges.Xingtian,
        ["eclipse-flare"] = Judges.Hanba,
        ["burning-skull"] = Judges.Hanba,
        ["evil-bat"] = Underground.Bat,
        ["puppet"] = Underground.PaperMan,
        ["sea-turtle"] = Underground.Turtle,
        ["shambling-zombie"] = Underground.FrozenCorpse,
        ["shrimp"] = Underground.Shrimp,
        ["skeleton"] = Underground.Skeleton,
        ["velociraptor"] = Underground.BoneDragon,
        ["fairy"] = Underground.Fairy,
        ["fox"] = Underground.FoxCub,
        ["saber-toothed-cat-head"] = WildOnes.Nian,
        ["tiger-head"] = WildOnes.Qiongqi,
        ["shambling-mound"] = WildOnes.Hundun,
        ["carnivore-mouth"] = WildOnes.Taotie,
        ["hydra"] = WildOnes.Xiangliu,
    });

    static readonly ConcurrentDictionary<(string, FigureOrnament), Cutout> skins = [];

    public static FigureKind Of(CombatModuleTemplate look) => kinds.GetOrAdd(look.icon, CutOut);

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
