/*
 * Shows the user agreement dialog once the game has started without a server.
 */
using Lantern.Game.Hud;

namespace Lantern.Gallery.Scenes.Account;

public sealed class Agreement : GameScene
{
    protected override void Open() => UserAgreementDialog.GetInstance().Show();
}
