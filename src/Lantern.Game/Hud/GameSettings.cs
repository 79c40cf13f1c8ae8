using Lantern.Game.Combat;
using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Hud;

/// <summary>The player's settings. They are stored on the device, and applied when the game starts.</summary>
public sealed class GameSettings : Singleton<GameSettings>, IStartsWithGame
{
    /// <summary>View distances from far to near, with half the height of the camera's view in world units.</summary>
    public static readonly (string Name, float Camera)[] viewDistances = [("最远", 20), ("远", 19), ("中", 18), ("近", 17)];

    /// <summary>Volume, from 0 (silent) to 1.</summary>
    public readonly Watched<float> musicAudio = new(0);

    /// <inheritdoc cref="musicAudio"/>
    public readonly Watched<float> effectAudio = new(0);

    /// <summary>Index in <see cref="GameManager.frameRate"/>.</summary>
    public readonly Watched<int> frameRate = new(0);

    /// <summary>Index in <see cref="viewDistances"/>.</summary>
    public readonly Watched<int> viewDistance = new(0);

    /// <summary>Whether the upper edge of the screen stays free for the notch of a phone.</summary>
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

    /// <summary>Loads a choice from a list, applies it and saves changes. An invalid stored index is replaced by <paramref name="usual"/>.</summary>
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
