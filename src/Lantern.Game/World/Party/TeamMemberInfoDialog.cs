/*
 * Shows the hero's name as the window's title and passes the same data on to a player card;
 * TeamManager opens the dialog when the server sends a member's card.
 */
using Lantern.Game.Social;

namespace Lantern.Game.World;

/// <summary>The profile of a hero, with its equipment and skills.</summary>
public sealed class TeamMemberInfoDialog : BaseDialog<TeamMemberInfoDialog>
{
    Label txName = null!;
    PlayerCard card = null!;

    public void Show(EncryptionTeamMemberValue member) => Show(() =>
    {
        txName.Text = Tags.Escape(member.encryptionRoleStateData.name);
        card.Show(member);
    });

    protected override Node Build() => Window("", card = Node.Create<PlayerCard>()).With(out txName, out _).ClosesByTapBeside();
}
