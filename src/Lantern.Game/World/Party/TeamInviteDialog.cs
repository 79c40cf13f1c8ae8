/*
 * Sends a party invitation to a typed role id and offers the recruiting actions that fit the
 * party's present state. That state lives in TeamManager; changes to its recruiting flag or member
 * list lead to ShowRecruiting, which decides what is visible. The submitted field and the invite
 * button both end in Invite.
 */
using Lantern.Engine.Animation;

namespace Lantern.Game.World;

/// <summary>Invites a player by role id, and has buttons for recruiting members and for joining another party.</summary>
public sealed class TeamInviteDialog : BaseDialog<TeamInviteDialog>
{
    TextField inputRoleId = null!;
    Button btStartTeamRecruit = null!;
    Button btCancelTeamRecruit = null!;
    Button btTeamRecruitList = null!;
    StackLayout recruitingRow = null!;
    StackLayout recruitmentSection = null!;

    protected override void SetUp()
    {
        inputRoleId.Submitted += _ => Invite();
        TeamManager.GetInstance().recruiting.BindAlways(this, _ => ShowRecruiting());
        TeamManager.GetInstance().members.BindAlways(this, _ => ShowRecruiting());
    }

    protected override void OnShow()
    {
        inputRoleId.SetTextWithoutNotify("");
        // Draws the values known so far, without waiting for the request below.
        ShowRecruiting();
        Request(Messages.TeamRecruiting);
    }

    void ShowRecruiting()
    {
        var party = TeamManager.GetInstance();
        var isRecruiting = party.recruiting.Value;
        recruitingRow.Node.Active = btCancelTeamRecruit.Node.Active = isRecruiting;
        // A leader alone and not recruiting sees both start and join; a non-leader in a party of
        // three sees neither, so the whole section goes.
        btStartTeamRecruit.Node.Active = !isRecruiting && party.IsLeader && party.MemberCount < PartyRules.MaxMembers;
        // Joining another party is only offered to players without companions.
        btTeamRecruitList.Node.Active = party.MemberCount == 1;
        // Has to come last, since it reads the visibility just set on the buttons.
        recruitmentSection.Node.Active = isRecruiting || btStartTeamRecruit.Node.Active || btTeamRecruitList.Node.Active;
    }

    void Invite()
    {
        // Digits alone don't guarantee success: an empty field or a number too large for a long
        // fails too. The dialog then stays open for another try.
        if (!long.TryParse(inputRoleId.Text, out var roleId))
        {
            inputRoleId.Shake();
            inputRoleId.Focus();
            return;
        }
        TeamManager.GetInstance().SendInvite(roleId);
        Hide();
    }

    void OpenBoard()
    {
        Hide();
        Open<TeamRecruitDialog>();
    }

    protected override Node Build()
    {
        inputRoleId = TextField("角色编号").Height(Theme.TouchSize);
        inputRoleId.AcceptsOnlyDigits = true;
        // The divider sits inside the recruitment section so that it vanishes together with the
        // buttons.
        return Window("队伍",
            recruitmentSection = Column(
                Column(
                    recruitingRow = Row(Icon("flying-flag", 40), Text("正在招募队员...").GrowX()).Padding(new Insets(Theme.Margin)).Background(Theme.Card),
                    btTeamRecruitList = Button("加入别人的队伍", OpenBoard),
                    btStartTeamRecruit = Button("招募队员", Open<TeamRecruitSettingsDialog>),
                    btCancelTeamRecruit = Button("停止招募", TeamManager.GetInstance().TeamCancelRecruit)),
                Divider()).Spacing(Theme.LargeGap),
            Column(Heading("邀请玩家"), inputRoleId),
            Row(Button("取消", Hide), PrimaryButton("邀请", Invite))).WithWidth(820);
    }
}
