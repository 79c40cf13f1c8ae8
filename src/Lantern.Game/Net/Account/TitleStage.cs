/*
 * Composes the backdrop of the title from a landscape, the logo and a row of heroes. Build returns
 * the finished tree, and nothing here updates it afterwards.
 */
using Lantern.Engine;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Game.Look;
using Lantern.Game.Look.Scenery;
using Lantern.Game.Role;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Game.Net.Account;

/// <summary>The game's name as a shadow on the great lantern, and below it the heroes that a player can be.</summary>
static class TitleStage
{
    const int MostHeroes = 4;

    static readonly Color shadow = Color.FromHex("#3A120C");

    /// <summary>
    /// The logo layer has no size and sits at the lantern's height, so the offsets of its three
    /// icons count from that one point.
    /// </summary>
    public static Rect Build() => Layer(
        Landscape.Of(Color.FromHex("#E8963C"), Color.FromHex("#8A4F32"), "old-pine", "far-pagoda", "", "", "old-pine"),
        Layer(
            Icon("logo", 560, shadow).Pin(0.5f, 0.5f, 0, 70),
            Icon("logo-latin", 350, shadow).Pin(0.5f, 0.5f, 0, -100),
            Icon("seal", 84, Theme.Cinnabar).Pin(0.5f, 0.5f, 292, -52)).Size(0, 0).At(0.5f, Landscape.LanternHeight),
        Heroes()).Stretch();

    static Rect Heroes()
    {
        var heroes = Layer().Stretch();
        // Takes only jobs open for creation, the first ones in template order.
        var jobs = ScriptObjectManager.GetInstance().dataTemplate.jobTemplates.Where(static job => job.isOpenCreate).Take(MostHeroes).ToList();
        for (var i = 0; i < jobs.Count; i++)
        {
            // Centres each hero in an equal share of the width: four heroes stand at 0.125, 0.375,
            // 0.625 and 0.875, a single one at 0.5.
            var hero = Node.Create<HeroFigure>().Stand((i + 0.5f) / jobs.Count, 310);
            hero.Reflection = 0.5f;
            hero.SetData(jobs[i].index.Value, 0);
            hero.Node.SetParent(heroes);
        }
        return heroes;
    }
}
