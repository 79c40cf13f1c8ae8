using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Hud;

namespace Lantern.Gallery.Scenes.Hud;

/// <summary>The settings, with the music on and the sound effects off.</summary>
public sealed class Settings : GameScene
{
    protected override void Open()
    {
        GameSettings.GetInstance().musicVolume.Value = 0.6f;
        Open<SettingsDialog>();
    }
}
