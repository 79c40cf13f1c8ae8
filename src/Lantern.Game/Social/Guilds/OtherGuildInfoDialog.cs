/*
 * Shows the details of one guild with a button to join or to apply, depending on how the guild
 * recruits. Show stores the guild first, ShowGuild then fills the labels from it, and the buttons
 * send its id. SetUp registers the dialog with GuildManager, as the recruit list does.
 */
using Proto;

namespace Lantern.Game.Social;

/// <summary>Shows a guild that the player can join at once or by application.</summary>
public sealed class OtherGuildInfoDialog : BaseDialog<OtherGuildInfoDialog>
{
    GuildNormalInfo guild = new();
    GuildLevelLamp lamp = null!;
    Label txName = null!;
    Label txNotice = null!;
    Label txMemberInfo = null!;
    Button btJoin = null!;
    Button btApply = null!;

    public void Show(GuildNormalInfo guild)
    {
        this.guild = guild;
        Show(ShowGuild);
    }

    protected override void SetUp() => GuildManager.GetInstance().CloseWhenInGuild(this);

    void ShowGuild()
    {
        lamp.Level = guild.GuildLevel;
        // The name goes into the window's title, so its tags are escaped here. The notice needs no
        // escaping, because its label is built as verbatim.
        txName.Text = Tags.Escape(guild.GuildName);
        txNotice.Text = guild.GuildNotice;
        txMemberInfo.Text = $"{guild.GuildMemberNum} <color=#ccc>/</color> <b>{guild.GuildMaxMemberNum}</b>";
        // At most one of the two buttons is visible. Any other recruiting value hides both.
        btJoin.Node.Active = guild.GuildRecruit == (int)GuildRecruiting.Open;
        btApply.Node.Active = guild.GuildRecruit == (int)GuildRecruiting.ByApplication;
    }

    void Join()
    {
        HideAfterPayment();
        // Called before the request goes out, so that GuildManager is prepared when the answer
        // arrives.
        GuildManager.GetInstance().OpenOnAnswer();
        Request(Messages.GuildEntry, guild.GuildId);
    }

    void Apply()
    {
        HideAfterPayment();
        Request(Messages.GuildApplication, guild.GuildId);
    }

    protected override Node Build() => Window("",
        Row(
            lamp = Node.Create<GuildLevelLamp>(),
            Column(
                Row(Icon("three-friends", 36), txMemberInfo = Text("", 30)).Spacing(Theme.SmallGap),
                txNotice = Text().Verbatim()).Spacing(Theme.SmallGap).GrowX()).Spacing(Theme.Margin),
        btJoin = PrimaryButton("加入", Join),
        btApply = PrimaryButton("提交申请", Apply)).With(out txName, out _);
}
