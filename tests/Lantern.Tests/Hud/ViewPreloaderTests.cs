/*
 * Runs ViewPreloader in a headless app with a renderer that collects the texts of each drawn
 * frame, then checks for English names and an empty log.
 */
using Lantern.Engine.Drawing;
using Lantern.Game.Hud;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Hud;

public sealed class ViewPreloaderTests
{
    [Fact]
    public void Views_are_preloaded_in_the_players_language_without_a_server()
    {
        using var game = new HeadlessApp();
        var recorder = new TextRecorder();
        // Has to be set before the run, since texts are only collected while frames are drawn.
        game.App.Renderer = recorder;
        ViewPreloader.Run(game.App, LanguageType.EN);
        Assert.Contains("Bestiary", recorder.Seen);
        Assert.Contains("Black Mountain Dungeon", recorder.Seen);
        Assert.Empty(game.Log);
    }

    sealed class TextRecorder : IRenderer
    {
        readonly UnseenRenderer renderer = new();

        public HashSet<string> Seen { get; } = [];

        public void Draw(App app)
        {
            renderer.Draw(app);
            // Adds to the texts of earlier frames, so views that are no longer shown at the end
            // still count.
            Seen.UnionWith(app.Scene.Texts());
        }
    }
}
