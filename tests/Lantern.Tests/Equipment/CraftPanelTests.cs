/*
 * Opens the crafting panel on a very tall screen, switches through each language, and lets the app
 * run 0.1 s after each switch before the layout check of the whole canvas must report no faults.
 */
using Lantern.Gallery;
using Lantern.Game.Equipment;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Equipment;

public sealed class CraftPanelTests : HeadlessApp
{
    [Fact]
    public void Names_of_all_recipes_fit_into_their_rows_in_every_language()
    {
        // So tall that no recipe is scrolled out of sight.
        App.Screen.Resize(1080, 20_000);
        Open<CraftPanel>();
        foreach (var language in Enum.GetValues<LanguageType>())
        {
            LanguageManager.GetInstance().SetLanguageType(language);
            Run(0.1);
            Assert.Empty(LayoutCheck.FaultsOf(UiRoot.GetInstance().Canvas.Node));
        }
    }
}
