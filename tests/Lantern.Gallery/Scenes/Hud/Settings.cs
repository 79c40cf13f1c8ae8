using Lantern.Game.Hud;
using Lantern.Gallery.Scenes.Account;

namespace Lantern.Gallery.Scenes.Hud;

/// <summary>The music is on, the effects are off.</summary>
public sealed class Settings : AccountScene
{
    protected override void Open()
    {
        GameSettings.GetInstance().musicAudio.Value = 0.6f;
        Open<SettingsDialog>();
    }
}
