/*
 * Shows the sign-in dialog for an authorization code, with no account prepared.
 */
using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

public sealed class CodeLogin : GameScene
{
    protected override void Open() => AuthorizationCodeLoginDialog.GetInstance().Show();
}
