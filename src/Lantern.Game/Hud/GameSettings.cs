using Lantern.Game.Combat;
using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Hud;

/// <summary>What the player has set. It stays on this device, and holds from the start of the game on.</summary>
public sealed class GameSettings : Singleton<GameSettings>, IStartsWithGame
{
    /// <summary>From the farthest to the nearest, with what the camera makes of it.</summary>
    public static readonly (string Name, float Camera)[] viewDistances = [("最远", 20), ("远", 19), ("中", 18), ("近", 17)];

    /// <summary>From 0, which is silence, to 1.</summary>
    public readonly Watched<float> musicAudio = new(0);

    /// <inheritdoc cref="musicAudio"/>
    public readonly Watched<float> effectAudio = new(0);

    /// <summary>A place in <see cref="GameManager.frameRate"/>.</summary>
    public readonly Watched<int> frameRate = new(0);

    /// <summary>A place in <see cref="viewDistances"/>.</summary>
    public readonly Watched<int> viewDistance = new(0);

    /// <summary>Leaves the upper edge of the screen to the notch of a phone.</summary>
    public readonly Watched<bool> bangs = new(false);

    public readonly Watched<bool> offDamageNumber = new(false);

    static Engine.Device.Preferences Preferences => App.Current.Preferences;

    protected override void Init()
    {
        Keep(musicAudio, "MusicAudioValue", BGMManager.GetInstance().SetAudioValue);
        Keep(effectAudio, "EffectAudioValue", AudioManager.GetInstance().SetAudioValue);
        Keep(frameRate, "frameRate", 1, GameManager.frameRate.Length, static index => App.Current.Screen.FrameRate = GameManager.frameRate[index]);
        Keep(viewDistance, "viewDistance", 0, viewDistances.Length,
            static index => ScreenFit.GetInstance().RefreshOrthographicSize(viewDistances[index].Camera));
        Keep(bangs, "bangsToggleValue");
        Keep(offDamageNumber, "offDamageNumber", DamageBubbleManager.GetInstance().SetOffDamageNumber);
    }

    static void Keep(Watched<float> setting, string name, Action<float> apply)
    {
        setting.Value = Preferences.GetFloat(name);
        Follow(setting, value => Preferences.SetFloat(name, value), apply);
    }

    static void Keep(Watched<bool> setting, string name, Action<bool>? apply = null)
    {
        setting.Value = Preferences.GetInt(name) == 1;
        Follow(setting, value => Preferences.SetInt(name, value ? 1 : 0), apply);
    }

    /// <summary>A choice that doesn't exist, such as one of another edition, is the usual one.</summary>
    static void Keep(Watched<int> choice, string name, int usual, int count, Action<int> apply)
    {
        var kept = Preferences.GetInt(name, usual);
        choice.Value = kept >= 0 && kept < count ? kept : usual;
        Follow(choice, value => Preferences.SetInt(name, value), apply);
    }

    static void Follow<T>(Watched<T> setting, Action<T> keep, Action<T>? apply)
    {
        setting.AddListener(keep);
        if (apply is null)
            return;
        apply(setting.Value);
        setting.AddListener(apply);
    }
}
