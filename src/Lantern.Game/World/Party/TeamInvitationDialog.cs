namespace Lantern.Game.World;

/// <summary>Asks whether to join somebody. Only the newest invitation can be accepted, so it takes the place of the last one.</summary>
public sealed class TeamInvitationDialog : QuestionDialog<TeamInvitationDialog>
{
    public void Ask(string name)
    {
        Hide();
        Create().SetTitle("提示").SetContent($"{RichText.Escape(name)} {Word("邀请你加入队伍,是否接受?")}").AddOkButton(static () => Request(Messages.TeamAcceptance)).Show();
    }
}
