/*
 * Plays through guild membership: joining, leading, founding, handing over and leaving, on a local
 * server with computer players as the other members. Clicks and visible texts drive the client,
 * while RunOnServer changes the server's state directly where another player would act. The last
 * test feeds messages to the client without the server, to check what it shows, hides and forgets.
 * Changes cross from server to client with a delay, so See or WaitFor comes before steps that
 * depend on them.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Market;
using Lantern.Game.Net;
using Lantern.Game.Social;
using Lantern.Game.Social.Chat;
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Rules.Social;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Social;

public sealed class GuildTests : AccountTest
{
    /// <summary>
    /// LeaderlessGuild has to match a guild the server already offers. GuildNotice holds an
    /// unclosed size tag, to show that typed markup is kept and displayed as plain text.
    /// </summary>
    const string LeaderlessGuild = "空灯巷", GuildNotice = "<size=90>灯";

    [Fact]
    public void Player_can_join_a_guild_without_a_leader_and_take_the_lead()
    {
        Play();
        Click("社交");
        Click("公会");
        See("创建公会");
        Click("加入公会");
        See(LeaderlessGuild);
        Click(LeaderlessGuild);
        View<OtherGuildInfoDialog>().Node.Click("加入");
        See("认领公会");
        Assert.False(View<GuildRecruitListDialog>().IsShown);
        Click("认领公会");
        See("解散公会");

        EditNotice(static field => field.Text = "");
        See("暂无公告");
        EditNotice(static field => field.Type(GuildNotice));
        See(GuildNotice);
        // The stored notice must equal the typed text exactly, so any escaping may happen only for
        // display.
        Assert.Equal(GuildNotice, GuildManager.GetInstance().guild.Value!.GuildNotice);
        View<GuildInfoDialog>().Node.Shown<Button>().Last(static button => HasIcon(button, "chevron-right")).Click();
        See("申请加入");

        Click("捐献");
        Assert.False(DonateButton().Interactable);
        // The donate button must be disabled before this and become usable without reopening the
        // dialog, as the money arrives.
        RunOnServer(static session => session.Give(Money.SoulStones, 100_000));
        WaitFor(static () => DonateButton().Interactable);
        DonateButton().Click();
        See("公会经验 +100");
        View<GuildDonateDialog>().Hide();

        View<GuildInfoDialog>().Node.Click("公会商店");
        See("历练香");
        Click("历练香");
        See("要求 Lv.3 公会");
        View<BuyItemDialog>().Hide();
        View<MapShopDialog>().Hide();

        Click("成员");
        See("100 | 100");
        // Takes the first member whose name isn't 小灯, so that someone else is promoted.
        var member = GuildManager.GetInstance().members.items.First(static member => member.RoleName != "小灯").RoleName;
        Click(member);
        Click("设为管理员");
        // The second click on the member must wait for the server's confirmation, or the menu
        // would still offer the promotion.
        WaitFor(static () => GuildManager.GetInstance().guild.Value!.ManagerRoleIds.Count == 1);
        Click(member);
        See("取消管理员");

        void EditNotice(Action<TextField> write)
        {
            View<GuildInfoDialog>().Node.Shown<Button>().Single(static button => HasIcon(button, "feather")).Click();
            write(Field());
            View<GuildInfoDialog>().Node.Shown<Button>().Single(static button => HasIcon(button, "check-mark")).Click();
        }

        static Button DonateButton() => View<GuildDonateDialog>().Node.Shown<Button>().First(static button => button.Node.Texts().Contains("捐献"));
    }

    [Fact]
    public void Managers_accept_applicants_and_a_leader_can_leave_after_handing_over()
    {
        Play();
        RunOnServer(static session => session.Give(Money.SoulStones, GuildRules.FoundingCost));
        GuildManager.GetInstance().Open();
        See("创建公会");
        // Spaces don't count towards the length: this is one character and too short, while the
        // next attempt becomes the two characters 灯火, with the ideographic space inside removed
        // too.
        EnterText(" 灯 ");
        Click("创建");
        See("名称太短");
        EnterText(" 灯\u3000火 ");
        Click("创建");
        See("即将创建 [灯火]");
        Click("确定");
        See("解散公会");

        // The list is requested once. Changes by other players then update it.
        AssertClickSendsOneRequest("入会申请");
        See("现在没有人申请");
        // Filled in on the server and used afterwards to find the applicant on screen and to make
        // them leader.
        var (name, id) = ("", 0L);
        RunOnServer(session =>
        {
            var person = GetFreePerson(session);
            GuildEntries.Apply(person, Guilds.Of(session));
            (name, id) = (person.Role.StateData.Name, person.RoleId);
        });
        See(name);
        // The button has only an icon, so excluding those with text leaves a single match.
        View<GuildApplyPlayerListDialog>().Node.Shown<Button>().Single(static button => HasIcon(button, "check-mark") && !button.Node.Texts().Any()).Click();
        See("现在没有人申请");
        View<GuildApplyPlayerListDialog>().Hide();
        // Unlike the applicants, the members are requested anew each time their list is opened,
        // which the second click confirms.
        AssertClickSendsOneRequest("成员");
        Click("返回");
        AssertClickSendsOneRequest("成员");
        See(name);
        var newMember = "";
        // This member joins while the list is open and must appear without another click.
        // AddMember puts the newest id last, hence the index from the end.
        RunOnServer(session =>
        {
            Guilds.AddMember(GetFreePerson(session), Guilds.Of(session));
            newMember = session.For(Guilds.Of(session).MemberIds[^1]).Role.StateData.Name;
        });
        WaitFor(() => View<GuildInfoDialog>().Node.Texts().Contains(newMember));
        // The leader is offered 解散公会 and others 退出公会, so the player has to lose the lead before
        // leaving is possible.
        RunOnServer(session => Guilds.SetLeader(Guilds.Of(session), id));
        Click("返回");
        See("退出公会");
        Click("退出公会");
        RunBoth(3.5);
        Click("确定");
        WaitFor(static () => GuildManager.GetInstance().guild.Value is null);
        Assert.False(View<GuildInfoDialog>().Node.Active);

        // Picks a computer player without a guild; one accepted earlier is skipped, so repeated
        // calls give different people once the first has joined.
        static Session GetFreePerson(Session session) => ComputerPlayers.All(session).Select(session.For).First(static person => Guilds.Find(person) is null);
    }

    [Fact]
    public void Player_accepted_by_a_guild_while_disconnected_is_notified_on_reconnecting()
    {
        Play();
        // The connection is closed before the server adds the player, so the guild can reach the
        // client only after it reconnects.
        TcpUtil.GetInstance().SocketQuit();
        RunOnServer(static session => Guilds.AddMember(session, Guilds.All(session)[^1]));
        WaitFor(static () => GuildManager.GetInstance().guild.Value is not null);
    }

    /// <summary>Guild messages can arrive during a fight, which a window would cover.</summary>
    [Fact]
    public void Unrequested_guild_messages_open_no_window()
    {
        Play();
        // The leader's id is 3 and no managers are named, so the player has no editing rights
        // here. The name contains a tag, which must be shown escaped.
        Receive(Messages.Guild, new RoleGuildInfo { GuildId = 7, GuildName = "<b>灯火", GuildLevel = 40, GuildExp = 5, LeaderRoleId = 3 });
        Receive(Messages.GuildApplicants, new GuildApplyRoleList { GuildApplyRoleInfos = { new GuildApplyRoleInfo { RoleName = "阿辰" } } });
        Assert.DoesNotContain("暂无公告", Texts);
        Assert.DoesNotContain("阿辰", Texts);
        Open<GuildInfoDialog>();
        See("Lv.40(5)");
        Assert.Contains(Tags.Escape("<b>灯火"), Texts);
        // Only managers can edit the guild's announcement, even after the dialog has been opened again.
        View<GuildInfoDialog>().Hide();
        Open<GuildInfoDialog>();
        Assert.DoesNotContain(View<GuildInfoDialog>().Node.Shown<Button>(), static button => HasIcon(button, "feather"));
        // The guild channel, a member and a boss are set up first, so that the empty guild message
        // below has something to clear.
        ChatManager.GetInstance().channel.Value = ChatChannel.Guild;
        Receive(Messages.GuildMembers, new GuildMemberListData { PageIndex = 1, PageMax = 1, GuildMemberValues = { new GuildMemberValue { RoleName = "阿月" } } });
        Receive(Messages.GuildShareBosses, new GuildShareBossInfo { GuildBossValues = { new GuildBossValue { Index = 1, IsDead = true } } });
        // A guild message without an id means the player has no guild: the window closes and the
        // chat falls back to the world channel.
        Receive(Messages.Guild, new RoleGuildInfo());
        Assert.False(View<GuildInfoDialog>().Node.Active);
        Assert.Equal(ChatChannel.World, ChatManager.GetInstance().channel.Value);

        // The next guild doesn't show the members and bosses of the previous one.
        Receive(Messages.Guild, new RoleGuildInfo { GuildId = 8 });
        Open<GuildInfoDialog>();
        Click("成员");
        Game.Run(0.1);
        Assert.DoesNotContain("阿月", Texts);
        Assert.Empty(GuildBossManager.GetInstance().killableBosses);
        Receive(Messages.Guild, new RoleGuildInfo());

        // The player's answer names no guild and counts for the newest invitation, so only that one is shown.
        Receive(Messages.GuildInvitation, new GuildInviteData { InviteRoleName = "阿星", InviteGuildName = "星火" });
        Receive(Messages.GuildInvitation, new GuildInviteData { InviteRoleName = "<b>阿辰", InviteGuildName = "<size=9>" });
        See("邀请你加入公会[");
        // Markup and the invisible word joiners (U+2060) are stripped before comparing, so what
        // remains must be the names exactly as sent, brackets included.
        Assert.Contains(Texts, static text => Tags.Remove(text).Replace("\u2060", "") == "<b>阿辰 邀请你加入公会[<size=9>],是否接受?");
        Click("取消");
        // Had the invitation from 阿星 been queued, it would show up now.
        Assert.False(View<ConfirmDialog>().IsShown);
    }

    /// <summary>
    /// Compares the counter right after the click, without running the game in between, so the
    /// request has to be sent within the click itself.
    /// </summary>
    void AssertClickSendsOneRequest(string button)
    {
        var sent = TcpUtil.GetInstance().SentCount;
        Click(button);
        Assert.Equal(sent + 1, TcpUtil.GetInstance().SentCount);
    }

    /// <summary>
    /// Identifies buttons without text by comparing the sprites of their visible images with the
    /// named icon.
    /// </summary>
    static bool HasIcon(Button button, string icon) => button.Node.Shown<Image>().Any(image => image.Sprite == Icons.Get(icon));

    void Play() => EnterWorld();
}
