using Lantern.Game.Combat;
using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Hud;

/// <summary>The player's settings. They are stored on the device, and applied when the game starts.</summary>
public sealed class GameSettings : Singleton<GameSettings>, IStartsWithGame
{
    /// <summary>View distances from far to near, with half the height of the camera's view in world units.</summary>
    public static readonly (string Name, float Camera)[] viewDistances = [("最远", 20), ("远", 19), ("中", 18), ("近", 17)];

    /// <summary>Volume, from 0 (silent) to 1.</summary>
    public readonly Watched<float> musicVolume = new(0);

    /// <inheritdoc cref="musicVolume"/>
    public readonly Watched<float> effectVolume = new(0);

    /// <summary>Index in <see cref="GameManager.frameRate"/>.</summary>
    public readonly Watched<int> frameRate = new(0);

    /// <summary>Index in <see cref="viewDistances"/>.</summary>
    public readonly Watched<int> viewDistance = new(0);

    /// <summary>Whether the upper edge of the screen stays free for the notch of a phone.</summary>
    public readonly Watched<bool> leavesRoomForNotch = new(false);

    /// <summary>Whether the damage numbers over the fighters are hidden.</summary>
    public readonly Watched<bool> hidesDamageNumbers = new(false);

    static Engine.Device.Preferences Preferences => App.Current.Preferences;

    protected override void Init()
    {
        Persist(musicVolume, "MusicAudioValue", BGMManager.GetInstance().SetAudioValue);
        Persist(effectVolume, "EffectAudioValue", AudioManager.GetInstance().SetAudioValue);
        Persist(frameRate, "frameRate", 1, GameManager.frameRate.Length, static index => App.Current.Screen.FrameRate = GameManager.frameRate[index]);
        Persist(viewDistance, "viewDistance", 0, viewDistances.Length,
            static index => ScreenFit.GetInstance().RefreshOrthographicSize(viewDistances[index].Camera));
        Persist(leavesRoomForNotch, "bangsToggleValue");
        Persist(hidesDamageNumbers, "offDamageNumber", DamageBubbleManager.GetInstance().SetOffDamageNumber);
    }

    static void Persist(Watched<float> setting, string key, Action<float> apply)
    {
        setting.Value = Preferences.GetFloat(key);
        AddListeners(setting, value => Preferences.SetFloat(key, value), apply);
    }

    static void Persist(Watched<bool> setting, string key, Action<bool>? apply = null)
    {
        setting.Value = Preferences.GetInt(key) == 1;
        AddListeners(setting, value => Preferences.SetInt(key, value ? 1 : 0), apply);
    }

    /// <summary>Loads a choice from a list, applies it and saves changes. An invalid stored index is replaced by <paramref name="fallback"/>.</summary>
    static void Persist(Watched<int> choice, string key, int fallback, int count, Action<int> apply)
    {
        var saved = Preferences.GetInt(key, fallback);
        choice.Value = saved >= 0 && saved < count ? saved : fallback;
        AddListeners(choice, value => Preferences.SetInt(key, value), apply);
    }

    static void AddListeners<T>(Watched<T> setting, Action<T> save, Action<T>? apply)
    {
        setting.AddListener(save);
        if (apply is null)
            return;
        apply(setting.Value);
        setting.AddListener(apply);
    }
}
