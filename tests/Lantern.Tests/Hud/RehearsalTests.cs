/*
 * Runs Rehearsal in a headless app with a renderer that collects the texts of each drawn frame,
 * then checks for English names and an empty log.
 */
using Lantern.Engine.Drawing;
using Lantern.Game.Hud;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Hud;

public sealed class RehearsalTests
{
    [Fact]
    public void A_rehearsal_fills_its_views_in_the_players_language_without_a_server()
    {
        using var game = new HeadlessApp();
        var audience = new Audience();
        // Has to be set before the run, since texts are only collected while frames are drawn.
        game.App.Renderer = audience;
        Rehearsal.Run(game.App, LanguageType.EN);
        Assert.Contains("Bestiary", audience.Seen);
        Assert.Contains("Black Mountain Dungeon", audience.Seen);
        Assert.Empty(game.Log);
    }

    sealed class Audience : IRenderer
    {
        readonly UnseenRenderer eyes = new();

        public HashSet<string> Seen { get; } = [];

        public void Draw(App app)
        {
            eyes.Draw(app);
            // Texts are gathered over all frames, because a view may be gone by the end.
            Seen.UnionWith(app.Scene.Texts());
        }
    }
}
