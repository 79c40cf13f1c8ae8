using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Hud;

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
