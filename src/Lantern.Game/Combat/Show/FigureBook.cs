using System.Collections.Concurrent;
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
        ["imp"] = Meadow.Imp,
        ["snake"] = Meadow.Snake,
        ["boar"] = Meadow.Boar,
        ["scarecrow"] = Meadow.Scarecrow,
        ["werewolf"] = DarkWood.MoonWolf,
        ["ghost"] = DarkWood.Wisp,
        ["angular-spider"] = DarkWood.Spider,
        ["hooded-figure"] = DarkWood.Robber,
        ["robber"] = DarkWood.Chief,
    });

    public static FigureKind Of(CombatModuleTemplate look) => kinds.GetOrAdd(look.icon, CutOut);

    static FigureKind CutOut(string icon) => new()
    {
        Cutout = Cutout.Of(icon),
        Walk = Drifter.Hop,
        Attack = Drifter.Stomp,
        Flinch = Drifter.Flinch,
    };
}
