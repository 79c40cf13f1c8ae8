using Lantern.Engine.Drawing;
using Lantern.Game.Hud;
using Lantern.Game.Role;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Hud;

public sealed class RehearsalTests
{
    [Fact]
    public void A_rehearsal_fills_its_views_in_the_players_language_without_a_server()
    {
        using var game = new HeadlessApp();
        game.App.Renderer = new UnseenRenderer();
        Rehearsal.Run(game.App, LanguageType.EN);
        Assert.Contains("Bestiary", View<MobCardDialog>().Node.Texts());
        Assert.Empty(game.Log);
    }
}
