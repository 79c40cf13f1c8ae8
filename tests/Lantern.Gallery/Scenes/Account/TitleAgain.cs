using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>The title screen for a player who has signed in before.</summary>
public sealed class TitleAgain : GameScene
{
    protected override void Open()
    {
        App.Current.Preferences.SetInt("account_type", 1);
        App.Current.Preferences.SetString("_currentAccountId", "7");
        Open<MainPenal>();
    }
}
