using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;
using static Lantern.Protocol.MobsRaidStatus;

namespace Lantern.Game.Challenges;

/// <summary>The page of the mobs raid, before and during the battle: its state, the player's rewards and the other players.</summary>
public sealed class ActiveMobsRaidDialog : BaseDialog<ActiveMobsRaidDialog>
{
    const int RefreshEvery = 5;

    /// <summary>Index of the shop where the badges of this raid are spent.</summary>
    const int Shop = 41;

    WindowFrame window = null!;
    Label txLine = null!;
    Poster poster = null!;
    Label txState = null!;
    Label txPlayers = null!;
    StackLayout times = null!;
    Label txTimes = null!;
    Label txMain = null!;
    Button btMain = null!;
    Button btCancel = null!;
    BoxString boxes = null!;
    RowList<HighLevelPlayer, PlayerChip> players = null!;
    Action main = static () => { };
    int seconds;

    static ActiveMobsRaidManager Raids => ActiveMobsRaidManager.GetInstance();

    static long Gems => RoleInventoryManager.GetInstance().roleInventoryData.Value.Gem;

    protected override void SetUp()
    {
        Raids.lobby.Bind(this, _ =>
        {
            btMain.Answered();
            Refresh();
        });
        Raids.ranks.Bind(this, _ => ShowBoxes());
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => Refresh());
    }

    protected override void OnShow()
    {
        Ask();
        GameManager.GetInstance().AddOneSecondUpdateEvent(FollowBattle);
    }

    protected override void OnHide() => GameManager.GetInstance().RemoveOneSecondEvent(FollowBattle);

    /// <summary>Shows the raid. Until the server has answered nothing is offered, because the old state may belong to another role.</summary>
    protected override void Refresh()
    {
        if (Raids.lobby.Value is not { } info || RaidOf(info) is not { } raid)
        {
            times.Node.Active = btCancel.Node.Active = false;
            Offer("…");
            return;
        }
        window.Title.Text = raid.GetName();
        txLine.Text = raid.GetGlobalDesc();
        poster.Show(raid.mapModuleTemplate).Left(Own()).Right(RaidBossListDialog.SwarmOf(raid, 10));
        var data = info.ActiveMobsRaidData;
        txState.Text = data.Status switch
        {
            SignUp => Word("正在报名"),
            Battle => $"{Word("战斗中")}{Space}({info.ProgressValue}/{info.ProgressMax})",
            Over => Word("已结束"),
            _ => Word("未开始"),
        };
        txPlayers.Text = $"{Word("玩家数")}{Colon}{data.ApplyPlayerNumber}";
        players.Show(data.HighLevelPlayers);
        ShowBoxes();
        ShowTimes(info, raid);
        ShowMain(info, raid);
    }

    static ActiveMobsRaidTemplate? RaidOf(ActiveMobsRaidInfo info) =>
        ScriptObjectManager.GetInstance().GetActiveMobsRaidTemplate(info.ActiveMobsRaidData.ActiveIndex);

    static IEnumerable<PosterFigure> Own() => RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
        ? [PosterFigure.Hero(role.job.Value, role.skinIndex.Value)]
        : [];

    static void Ask() => Request(Messages.MobsRaid);

    /// <summary>Requests the state when its time is over, and every few seconds during the battle, because other players advance it as well.</summary>
    void FollowBattle()
    {
        if (Raids.lobby.IsKnown && Raids.LobbyEnds.IsOver || ++seconds % RefreshEvery == 0 && Raids.lobby.Value?.ActiveMobsRaidData.Status == Battle)
            Ask();
    }

    static string TimeOf(long left)
    {
        var isOn = Raids.lobby.Value?.ActiveMobsRaidData.Status is SignUp or Battle or Over;
        return $"{Word(isOn ? "剩余时间" : "倒计时")}{Colon}{TimeUtils.GetInstance().GetTimeStringDetail(left)}";
    }

    /// <summary>
    /// Shows the reward boxes. They depend on what the player has done in this battle, not on the common progress. Some servers don't
    /// say which raid the ranking belongs to.
    /// </summary>
    void ShowBoxes()
    {
        if (Raids.lobby.Value is not { } info || RaidOf(info) is not { } raid)
            return;
        var own = (info.IsInBattle || info.ActiveMobsRaidData.Status == Over)
            && Raids.ranks.Value is { } ranks && (ranks.MarkIndex == 0 || ranks.MarkIndex == raid.index.Value)
            ? ranks.RoleTempRankValues.FirstOrDefault(static rank => rank.RoleId == SyncUtils.GetInstance().GetRoleId())?.RankValue ?? 0 : 0;
        boxes.Show(raid.mobsRaidSpawnDetail, own);
    }

    /// <summary>Shows the attempts left, or else the price of another one. Players who are already in the battle don't need another.</summary>
    void ShowTimes(ActiveMobsRaidInfo info, ActiveMobsRaidTemplate raid)
    {
        var color = Gems < raid.resetCostGem.Value ? "f33" : "849BE4";
        times.Node.Active = info.ChallengeTimes > 0 || !info.IsInBattle;
        txTimes.Text = info.ChallengeTimes > 0
            ? $"{Word("剩余挑战次数")}{Colon}{info.ChallengeTimes}"
            : $"{Word("剩余重置次数")}{Colon}{info.LeftResetTimes}{Space}({Word("消耗")}{Colon}<color=#{color}>{raid.resetCostGem}</color><sprite=23>)";
    }

    /// <summary>Shows the possible action on the main button, or the reason why the button is disabled.</summary>
    void ShowMain(ActiveMobsRaidInfo info, ActiveMobsRaidTemplate raid)
    {
        var status = info.ActiveMobsRaidData.Status;
        btCancel.Node.Active = status == SignUp && info.IsApplied;
        if (RoleManager.GetInstance().SoulLevel < raid.unlockLevel.Value)
            Offer($"{Word("魂力")}{Colon}{raid.unlockLevel}");
        else if (info is { ChallengeTimes: < 1, IsInBattle: false })
            Offer(Word("重置"), info.LeftResetTimes > 0 && Gems >= raid.resetCostGem.Value ? () => Reset(raid) : null);
        else if (status == SignUp)
            Offer(Word(info.IsApplied ? "已报名" : "报名"), info.IsApplied ? null : static () => Request(Messages.MobsRaidSignUp));
        else if (status == Battle)
            Offer(Word("加入战斗"), () => Join(info));
        else
            Offer(Word(status == Over ? "已结束" : "未开始"));
    }

    void Offer(string name, Action? what = null)
    {
        txMain.Text = name;
        btMain.Interactable = what is not null;
        main = what ?? (static () => { });
    }

    static void Reset(ActiveMobsRaidTemplate raid) =>
        Blocks.Ask(() => $"{Word("重置消耗")}{Colon}<sprite=23><color=#849BE4> x{raid.resetCostGem}</color>", static () => Request(Messages.MobsRaidReset));

    /// <summary>
    /// Cancels the registration. The main button, which then appears where the tapped button was, is disabled for a moment, so that
    /// a second tap doesn't register again.
    /// </summary>
    void SignOff()
    {
        btMain.WaitForAnswer();
        Request(Messages.MobsRaidSignOff);
    }

    /// <summary>Joins the battle. The first time costs an attempt, coming back doesn't.</summary>
    static void Join(ActiveMobsRaidInfo info)
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else if (info.IsInBattle)
            Raids.Join();
        else
            Blocks.Ask("加入战斗会用掉一次挑战次数,是否继续?", Raids.Join);
    }

    protected override Node Build() => window = Lobby.Of("", txLine = Muted(), poster = Node.Create<Poster>(),
        [
            times = Lobby.Fact("stamper", txTimes = Text()),
            Lobby.ActionBar(
                Lobby.Shop(static () => View<MapShopDialog>().Show(ScriptObjectManager.GetInstance().GetShopTemplate(Shop)!)),
                Lobby.Ranks(static () => View<ActiveMobsRaidRankDialog>().AskForMobsRaid()),
                btCancel = Lobby.SmallButton("cross", "取消", SignOff),
                btMain = PrimaryButton(txMain = Text(), () => main())),
        ],
        Row((txState = Heading()).GrowX(), Lobby.Fact("hourglass", Text().CountsDown(static () => Raids.LobbyEnds, TimeOf))),
        Spacer(),
        boxes = Node.Create<BoxString>(),
        Spacer(),
        Row(Lobby.Fact("three-friends", txPlayers = Text()).GrowX(), players = Rows<HighLevelPlayer, PlayerChip>(Row())),
        Spacer());

    /// <summary>One of the strongest players in the raid.</summary>
    sealed class PlayerChip : ListRow<HighLevelPlayer>
    {
        ItemSlot face = null!;

        protected override void Show(HighLevelPlayer player)
        {
            face.Show(Icons.OfHero(player.JobIndex, player.SkinIndex), Theme.Gold);
            face.Count.Text = $"L{player.RoleUnlockLevel}";
            face.Tapped = () => ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId);
        }

        protected override Node Build() => face = ItemSlot(96);
    }
}
