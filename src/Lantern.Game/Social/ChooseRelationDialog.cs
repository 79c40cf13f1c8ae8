using Lantern.Game.World;

namespace Lantern.Game.Social;

/// <summary>The ways to other players. A feature adds its one line in <see cref="Build"/>.</summary>
public sealed class ChooseRelationDialog : BaseDialog<ChooseRelationDialog>
{
    Button Way<T>(string icon, string name, string what) where T : BaseView, new() => Button(
        Row(Icon(icon, 72), Column(Text(name, 32).Bold(), Muted(what, Theme.SmallText)).Spacing(4).GrowX()).Spacing(Theme.Margin).Padding(new Insets(Theme.Margin)),
        () =>
        {
            Hide();
            Open<T>();
        });

    protected override Node Build() => Window("社交",
        Way<TeamInviteDialog>("three-friends", "队伍", "最多四人同行,经验和战利品都更多。")).Sized(820);
}
