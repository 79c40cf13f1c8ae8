/*
 * Shows the guild that GuildManager holds and switches its lower half between actions and member
 * list. The binding in SetUp calls ShowGuild for each change of the guild, which fills the texts
 * and chooses the buttons. Requests sent from here don't change the page directly; it follows the
 * server's next guild message. ShowMembers swaps the two panels, and hiding the page brings the
 * actions back.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Market;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Page of the player's guild, with its hall, level and notice, and what a member can do there.</summary>
public sealed class GuildInfoDialog : BaseDialog<GuildInfoDialog>
{
    const int ShopIndex = 34;

    readonly GuildManager manager = GuildManager.GetInstance();
    WindowRoot page = null!;
    GuildHall hall = null!;
    Label txLevelInfo = null!;
    Label txMemberInfo = null!;
    Label txRankInfo = null!;
    Slider slExpBar = null!;
    StackLayout actionPanel = null!;
    RowList<FightCard, FightRow> fights = null!;
    GuildMemberList memberListPanel = null!;
    Button btClaimGuild = null!;
    Button btExitGuild = null!;
    Button btDisbandGuild = null!;

    protected override void SetUp()
    {
        ShowMembers(false);
        manager.guild.Bind(this, ShowGuild);
    }

    protected override void Refresh() => ShowFights();

    /// <summary>
    /// Page 1 is needed even while the member list is hidden, because the hall takes its figures
    /// from the first page only.
    /// </summary>
    protected override void OnShow() => GuildManager.RequestMembers(1);

    protected override void OnHide()
    {
        // Brings back the actions, so that the page doesn't reopen on the member list. The request
        // from OnShow or the list may still be resending, so it is cancelled too.
        ShowMembers(false);
        RDPUtils.GetInstance().Cancel(Messages.GuildMembers);
    }

    /// <summary>Shows the guild, or closes the page if the player isn't in one any more.</summary>
    void ShowGuild(RoleGuildInfo? guild)
    {
        // Without a guild there is nothing to fill in, so the method must return before it reads
        // the guild's values.
        if (guild is null)
        {
            Hide();
            return;
        }
        page.Title.Text = Tags.Escape(guild.GuildName);
        var neededExp = GuildRules.GetLevelUpExp(guild.GuildLevel);
        // A null requirement means that there is no next level to reach, and the bar is full.
        // Otherwise the cast keeps the fraction: 250 of 1000 gives 0.25.
        var progress = neededExp is null ? 1 : (float)guild.GuildExp / neededExp.Value;
        txLevelInfo.Text = neededExp is null ? $"Lv.{guild.GuildLevel}({guild.GuildExp})" : $"Lv.{guild.GuildLevel}({guild.GuildExp}/{neededExp} {progress:P2})";
        slExpBar.Value = progress;
        hall.Level = (int)guild.GuildLevel;
        txMemberInfo.Text = $"{guild.GuildMemberNumber} <color=#ccc>/</color> <b>{guild.GuildSlots}</b>";
        // Ranks start at 1, so a lower number is shown as no rank.
        txRankInfo.Text = guild.GuildRank < 1 ? "--" : $"{guild.GuildRank}";
        btClaimGuild.Node.Active = guild.LeaderRoleId == GuildRules.NoLeader;
        btDisbandGuild.Node.Active = manager.Office == GuildOffice.Leader;
        // Exactly one of the two buttons is visible: the leader can disband the guild, while
        // others can leave it.
        btExitGuild.Node.Active = !btDisbandGuild.Node.Active;
    }

    /// <summary>Shows the member list instead of the actions, or the actions again.</summary>
    public void ShowMembers(bool isShown)
    {
        actionPanel.Node.Active = !isShown;
        // Activating the list runs its OnEnable, which scrolls up and requests the saved page.
        memberListPanel.Node.Active = isShown;
        // With the members shown, the hall gives up its share of the free height to the list.
        hall.GrowY(isShown ? 0 : 1);
    }

    /// <summary>
    /// The page closes right after the request, without waiting for the answer. The delay is passed
    /// to the OK button: 3000 for leaving, but 30000 for disbanding.
    /// </summary>
    void Leave(string question, int delayMilliseconds, IRequest request) =>
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent(question).AddOkButton(() =>
        {
            Request(request);
            Hide();
        }, delayMilliseconds).Show();

    static void OpenShop()
    {
        // Without a template for the shop, the tap does nothing.
        if (ScriptObjectManager.GetInstance().GetShopTemplate(ShopIndex) is { } shop)
            View<MapShopDialog>().Show(shop);
    }

    /// <summary>Shows the guild's fights, as wide banners that share the free height with the hall.</summary>
    void ShowFights() => fights.Show(
    [
        CreateFightCard("公会猎魂", GuildBossManager.Bosses(GuildBossType.HunterBoss).First(), static boss => boss.mapModuleTemplate, Open<GuildHunterBossDialog>),
        CreateFightCard("共讨凶兽", ScriptObjectManager.GetInstance().dataTemplate.GuildShareBossTemplates.First(static boss => boss.guildLevel.Value == 1),
            static boss => boss.mapModuleTemplate, Open<GuildShareBossInfoDialog>),
        CreateFightCard("公会地牢", ScriptObjectManager.GetInstance().dataTemplate.guildDungeonTemplates.First(static dungeon => dungeon.guildDungeonLevels.Count > 0),
            Open<GuildDungeonDialog>),
    ]);

    /// <summary>
    /// Takes the stage from the first entry of the last level, so the dungeon needs at least one
    /// level. ShowFights picks one that has.
    /// </summary>
    static FightCard CreateFightCard(string name, GuildDungeonTemplate dungeon, Action open) =>
        new(dungeon.guildDungeonLevels[^1].guildDungeonLevelValues[0].mainRoom.baseMapModule, Word(name), dungeon.GetGlobalDesc(),
            open) { Foes = [PosterFigure.Foe(dungeon.finalBossTemplate)] };

    /// <summary>
    /// The caller supplies stageOf, so that bosses with different template types can share this
    /// method.
    /// </summary>
    static FightCard CreateFightCard<T>(string name, T boss, Func<T, MapModuleTemplate> stageOf, Action open) where T : FighterTemplate =>
        new(stageOf(boss), Word(name), boss.GetGlobalDesc(), open) { Foes = [PosterFigure.Foe(boss)] };

    /// <summary>
    /// Assigns the fields that SetUp and ShowGuild use, so it has to run before them.
    /// </summary>
    protected override Node Build() => page = Page("", Column(
        hall = Node.Create<GuildHall>(),
        Row(
            txLevelInfo = Text("", Theme.BodyText, Theme.Gold).Bold().OneLine().GrowX(),
            Icon("three-friends", 36), txMemberInfo = Text(),
            Icon("podium-winner", 36), txRankInfo = Text().Bold()).Spacing(12),
        slExpBar = Bar(Theme.Gold),
        Node.Create<GuildNoticeCard>(),
        actionPanel = Column(
            btClaimGuild = PrimaryButton("认领公会", static () => Request(Messages.GuildClaim)),
            fights = Rows<FightCard, FightRow>(Column().GrowY(3)),
            Grid(4, 124,
                Tile("coins", "捐献", Open<GuildDonateDialog>),
                Tile("shop", "公会商店", OpenShop),
                Tile("three-friends", "成员", () => ShowMembers(true)),
                Tile("envelope", "入会申请", Open<GuildApplyPlayerListDialog>).Marked(manager.applicationCount)),
            Row(
                Node.Create<GuildRecruitSettings>().GrowX(),
                btExitGuild = Button("退出公会", () => Leave("确定要离开公会吗?", 3000, Messages.GuildLeave)).Width(250),
                btDisbandGuild = Button("解散公会", () => Leave("确定要解散公会吗?", 30000, Messages.GuildDisbanding)).Width(250))).GrowY(3),
        memberListPanel = GuildMemberList.CreateWith(() => ShowMembers(false)).GrowY()).GrowY());
}
