/*
 * Builds a menu in which each entry closes the dialog and then opens the view of one social
 * feature.
 */
using Lantern.Game.World;

namespace Lantern.Game.Social;

/// <summary>Menu of the social features. A new feature adds one line in <see cref="Build"/>.</summary>
public sealed class ChooseRelationDialog : BaseDialog<ChooseRelationDialog>
{
    /// <summary>
    /// For features whose view can be opened by its type alone; the overload below takes any
    /// action, which the guild entry uses to go through GuildManager.
    /// </summary>
    Button MenuEntry<T>(string icon, string name, string description) where T : BaseView, new() => MenuEntry(icon, name, description, Open<T>);

    Button MenuEntry(string icon, string name, string description, Action open) => Button(
        Row(Icon(icon, 72), Column(Text(name, 32).Bold(), Muted(description, Theme.SmallText)).Spacing(4).GrowX()).Spacing(Theme.Margin)
            .Padding(new Insets(Theme.Margin)),
        () =>
        {
            // The menu is hidden first, so it is already closing when the chosen view opens.
            Hide();
            open();
        });

    protected override Node Build() => Window("社交",
        MenuEntry<FriendPanel>("shaking-hands", "好友", "谁在线,谁出门了。"),
        MenuEntry<TeamInviteDialog>("three-friends", "队伍", "最多四人同行,打得更快,也有人照应。"),
        MenuEntry("flying-flag", "公会", "一起点灯的同伴,还有自己的商店。", GuildManager.GetInstance().Open),
        MenuEntry<BlackListDialog>("silenced", "黑名单", "不想听见的人。")).WithWidth(820);
}
