/*
 * Lays out the settings window and ties each control to a watched setting. Build runs before SetUp
 * and Refresh, which need the label and buttons it assigns here. A tap or drag writes to the
 * setting, and the setting's binding then updates what is shown, so a change made elsewhere
 * appears too.
 */
using Lantern.Game.Account;

namespace Lantern.Game.Hud;

public sealed partial class SettingsDialog
{
    protected override Node Build() => Window("设置",
        Card(
            Volume("音乐", Settings.musicVolume),
            Volume("音效", Settings.effectVolume)),
        Card(
            Choice("语言", txLanguage = Text(), Open<UiLanguageDialog>),
            Choice("帧率", Text().Shows(Settings.frameRate, static index => $"FPS: {GameManager.frameRate[index]}"),
                static () => ChooseNext(Settings.frameRate, GameManager.frameRate.Length)),
            Choice("视野", Text().Shows(Settings.viewDistance, static index => GameSettings.viewDistances[index].Name),
                static () => ChooseNext(Settings.viewDistance, GameSettings.viewDistances.Length)),
            Switch("隐藏伤害数字", Settings.hidesDamageNumbers),
            Switch("为刘海屏留出顶部", Settings.leavesRoomForNotch)),
        Row(
            Button("授权码", Open<AuthorizationCodeShowDialog>),
            btOpenCDKey = Button("礼包码", Open<UseCdKeyDialog>),
            btReviews = Button("评价", Review).Marked(hasReviewGift)),
        Button("返回角色列表", TryLeaveGame),
        Row(Muted($"v{App.Version}", Theme.SmallText).GrowX(), Link("删除账号", DeleteAccount)).Height(56));

    /// <summary>Creates a slider for a volume. Its icon shows whether the volume is 0.</summary>
    static Node Volume(string name, Watched<float> volume)
    {
        // The icon starts without a sprite, because the binding below chooses sprite and color
        // from the volume.
        var icon = Icon("", 44);
        var slider = Slider(value => volume.Value = value);
        volume.Bind(slider, value =>
        {
            // Setting the value silently keeps the slider from writing back to the volume that has
            // just changed.
            slider.SetValueWithoutNotify(value);
            icon.Sprite = Icons.Get(value > 0 ? "speaker" : "speaker-off");
            icon.Color = value > 0 ? Theme.Gold : Theme.MutedPaper;
        });
        return Row(icon, Text(name).OneLine().Width(150), slider.GrowX(), Text().Right().Shows(volume, static value => $"{value:P0}").Width(90));
    }

    static Node Choice(string name, Label value, Action onTap)
    {
        // The label is the button's face. For frame rate and view distance, a tap moves to the
        // next index and wraps: with 3 entries, 2 becomes 0.
        var button = Button(value, onTap).Width(320);
        return Row(Text(name).GrowX(), button);
    }

    static Node Switch(string name, Watched<bool> setting)
    {
        var toggle = Toggle(name, isOn => setting.Value = isOn);
        // Silent for the same reason as the slider in Volume.
        setting.Bind(toggle, toggle.SetIsOnWithoutNotify);
        return toggle;
    }
}
