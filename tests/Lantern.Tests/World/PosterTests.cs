/*
 * Shows figures on a poster in a headless window and checks which views exist and which figure a
 * tap reaches. Both tests give the figures tap actions that write to a local string, so the string
 * tells which action ran. A short Frame has to pass before the views are read.
 */
using System.Numerics;
using Lantern.Game.Combat.Show;
using Lantern.Game.World;
using Lantern.Rules.Data;

namespace Lantern.Tests.World;

public sealed class PosterTests : HeadlessApp
{
    /// <summary>Lobbies refresh their poster every few seconds. New figures would restart their animation each time.</summary>
    [Fact]
    public void Unchanged_figures_are_kept_and_use_the_newest_tap_action()
    {
        var data = DataTemplate.Shipped;
        var poster = Node.Create<Poster>();
        UiRoot.GetInstance().Panels.Add(poster.Size(1000, 800));
        poster.Show(data.mapModuleTemplates.First());
        var (tapped, foes) = ("", data.monsterTemplates.Take(3).Select(PosterFigure.Foe).ToArray());
        ShowFigures("first", foes);
        var before = Figures();
        Assert.Equal(4, before.Count);
        ShowFigures("second", foes);
        // The lists must hold the same views, although the hero was passed with a new tap action.
        // The click below proves that this action was replaced nonetheless.
        Assert.Equal(before, Figures());
        poster.Node.GetComponentInChildren<Button>()!.Click();
        Assert.Equal("second", tapped);
        ShowFigures("third", foes[..2]);
        Assert.Equal(3, Figures().Count);

        void ShowFigures(string tap, PosterFigure[] right) => poster.Left(PosterFigure.Hero(5, 0) with { Tap = () => tapped = tap }).Right(right);
        List<FigureView> Figures()
        {
            Frame(0.02);
            return [.. poster.Node.Shown<FigureView>()];
        }
    }

    [Fact]
    public void A_tap_selects_the_touched_figure_even_if_others_partly_cover_it()
    {
        var poster = Node.Create<Poster>();
        UiRoot.GetInstance().Panels.Add(poster.Size(1000, 800));
        var tapped = "";
        poster.Show(DataTemplate.Shipped.mapModuleTemplates.First())
            .Right(Enumerable.Range(1, 5).Select(rank => PosterFigure.Hero(5, 0) with { Mark = $"{rank}", Tap = () => tapped += rank }));
        Frame(0.02);
        foreach (var figure in poster.Node.Shown<FigureView>().ToList())
        {
            figure.Node.Parent!.GetComponentInChildren<Button>()!.Click();
            foreach (var height in (float[])[0.5f, 0.8f])
            {
                // Converts a point on the figure's middle axis, at 50 or 80 percent of its height,
                // to screen coordinates.
                var point = UiRoot.GetInstance().Canvas.ToScreen(Vector2.Transform(new(0, height * figure.Node.Rect!.Size.Y), figure.Node.World));
                Tap(point.X, point.Y);
                Frame(1);
            }
        }
        // Each figure adds three digits: one from clicking its button directly, two from the taps.
        // Equal digits in a group mean that the taps reached the same figure.
        Assert.Equal("333222555111444", tapped);
    }
}
