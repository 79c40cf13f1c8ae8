/*
 * Shows the language dialog by itself, on top of the started game.
 */
using Lantern.Game.Hud;

namespace Lantern.Gallery.Scenes.Account;

public sealed class LanguageChoice : GameScene
{
    protected override void Open() => UiLanguageDialog.GetInstance().Show();
}
