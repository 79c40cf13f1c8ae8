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
    const int RefreshInterval = 5;

    /// <summary>Index of the shop where the badges of this raid are spent.</summary>
    const int ShopIndex = 41;

    WindowRoot window = null!;
    Label txDescription = null!;
    Poster poster = null!;
    Label txState = null!;
    Label txPlayers = null!;
    StackLayout attempts = null!;
    Label txAttempts = null!;
    Label txMain = null!;
    Button btMain = null!;
    Button btCancel = null!;
    RewardBoxBar boxes = null!;
    RowList<HighLevelPlayer, PlayerIcon> players = null!;
    Action mainAction = static () => { };
    int secondsOpen;

    static ActiveMobsRaidManager Manager => ActiveMobsRaidManager.GetInstance();

    static long Gems => RoleInventoryManager.GetInstance().roleInventoryData.Value.Gem;

    protected override void SetUp()
    {
        Manager.lobby.Bind(this, _ => Refresh());
        Manager.ranks.Bind(this, _ => ShowBoxes());
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => Refresh());
    }

    protected override void OnShow()
    {
        RequestInfo();
        GameManager.GetInstance().AddOneSecondUpdateEvent(OnSecond);
    }

    protected override void OnHide() => GameManager.GetInstance().RemoveOneSecondEvent(OnSecond);

    /// <summary>Shows the raid. Until the server has sent its state, this is the one for the hero's soul level, and no action is possible.</summary>
    protected override void Refresh()
    {
        var info = Manager.lobby.Value;
        var raid = info is null ? ScriptObjectManager.GetInstance().dataTemplate.FindMobsRaid(RoleManager.GetInstance().SoulLevel) : FindRaid(info);
        if (raid is not null)
        {
            window.Title.Text = raid.GetName();
            txDescription.Text = raid.GetGlobalDesc();
            poster.Show(raid.mapModuleTemplate).Left(Own()).Right(RaidBossListDialog.SwarmOf(raid, 10));
        }
        if (info is null || raid is null)
        {
            attempts.Node.Active = btCancel.Node.Active = false;
            SetMainButton("…");
            return;
        }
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
        ShowAttempts(info, raid);
        ShowMainButton(info, raid);
    }

    static ActiveMobsRaidTemplate? FindRaid(ActiveMobsRaidInfo info) =>
        ScriptObjectManager.GetInstance().GetActiveMobsRaidTemplate(info.ActiveMobsRaidData.ActiveIndex);

    static IEnumerable<PosterFigure> Own() => RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
        ? [PosterFigure.Hero(role.job.Value, role.skinIndex.Value)]
        : [];

    static void RequestInfo() => Request(Messages.MobsRaid);

    /// <summary>
    /// Requests the state of the raid when the current state should have ended, and every few seconds during the battle, because other
    /// players make progress too.
    /// </summary>
    void OnSecond()
    {
        if (Manager.lobby.IsKnown && Manager.LobbyEnds.IsOver
            || ++secondsOpen % RefreshInterval == 0 && Manager.lobby.Value?.ActiveMobsRaidData.Status == Battle)
            RequestInfo();
    }

    static string TimeText(long secondsLeft)
    {
        if (!Manager.lobby.IsKnown)
            return "…";
        var hasBegun = Manager.lobby.Value?.ActiveMobsRaidData.Status is SignUp or Battle or Over;
        return $"{Word(hasBegun ? "剩余时间" : "倒计时")}{Colon}{TimeUtils.GetInstance().GetTimeStringDetail(secondsLeft)}";
    }

    /// <summary>
    /// Shows the reward boxes. They depend on what the player has done in this battle, not on the progress of all players. Some servers
    /// don't say which raid the ranking belongs to.
    /// </summary>
    void ShowBoxes()
    {
        if (Manager.lobby.Value is not { } info || FindRaid(info) is not { } raid)
            return;
        var ownProgress = (info.IsInBattle || info.ActiveMobsRaidData.Status == Over)
            && Manager.ranks.Value is { } ranks && (ranks.MarkIndex == 0 || ranks.MarkIndex == raid.index.Value)
            ? ranks.RoleTempRankValues.FirstOrDefault(static rank => rank.RoleId == SyncUtils.GetInstance().GetRoleId())?.RankValue ?? 0 : 0;
        boxes.Show(raid.mobsRaidSpawnDetail, ownProgress);
    }

    /// <summary>
    /// Shows the attempts left or, if there are none, the price of another one. Players who have joined the battle don't need to buy one.
    /// </summary>
    void ShowAttempts(ActiveMobsRaidInfo info, ActiveMobsRaidTemplate raid)
    {
        var price = Gems < raid.resetCostGem.Value ? $"<color=#f33>{raid.resetCostGem}</color>" : $"{raid.resetCostGem}";
        attempts.Node.Active = info.ChallengeTimes > 0 || !info.IsInBattle;
        txAttempts.Text = info.ChallengeTimes > 0
            ? $"{Word("剩余挑战次数")}{Colon}{info.ChallengeTimes}"
            : $"{Word("剩余重置次数")}{Colon}{info.LeftResetTimes}{Space}({Word("消耗")}{Colon}{price}<sprite=23>)";
    }

    /// <summary>Shows the possible action on the main button, or the reason why the button is disabled.</summary>
    void ShowMainButton(ActiveMobsRaidInfo info, ActiveMobsRaidTemplate raid)
    {
        var status = info.ActiveMobsRaidData.Status;
        btCancel.Node.Active = status == SignUp && info.IsApplied;
        if (RoleManager.GetInstance().SoulLevel < raid.unlockLevel.Value)
            SetMainButton($"{Word("魂力")}{Colon}{raid.unlockLevel}");
        else if (info is { ChallengeTimes: < 1, IsInBattle: false })
            SetMainButton(Word("重置"), info.LeftResetTimes > 0 && Gems >= raid.resetCostGem.Value ? () => Reset(raid) : null);
        else if (status == SignUp)
            SetMainButton(Word(info.IsApplied ? "已报名" : "报名"), info.IsApplied ? null : static () => Request(Messages.MobsRaidSignUp));
        else if (status == Battle)
            SetMainButton(Word("加入战斗"), () => Join(info));
        else
            SetMainButton(Word(status == Over ? "已结束" : "未开始"));
    }

    void SetMainButton(string name, Action? action = null)
    {
        txMain.Text = name;
        btMain.Interactable = action is not null;
        mainAction = action ?? (static () => { });
    }

    static void Reset(ActiveMobsRaidTemplate raid) =>
        Blocks.Ask(() => $"{Word("重置消耗")}{Colon}<sprite=23><color=#849BE4> x{raid.resetCostGem}</color>", static () => Request(Messages.MobsRaidReset));

    /// <summary>Joins the battle. The first time costs an attempt, coming back doesn't.</summary>
    static void Join(ActiveMobsRaidInfo info)
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else if (info.IsInBattle)
            Manager.Join();
        else
            Blocks.Ask("加入战斗会用掉一次挑战次数,是否继续?", Manager.Join);
    }

    protected override Node Build() => window = Lobby.Of("", txDescription = Muted(), poster = Node.Create<Poster>(),
        [
            attempts = Lobby.Fact("stamper", txAttempts = Text()),
            Lobby.ActionBar(
                Lobby.Shop(static () => View<MapShopDialog>().Show(ScriptObjectManager.GetInstance().GetShopTemplate(ShopIndex)!)),
                Lobby.Ranks(static () => View<ActiveMobsRaidRankDialog>().OpenForMobsRaid()),
                btCancel = Lobby.SmallButton("cross", "取消", static () => Request(Messages.MobsRaidSignOff)),
                btMain = PrimaryButton(txMain = Text(), () => mainAction())),
        ],
        Row((txState = Heading()).GrowX(), Lobby.Fact("hourglass", Text().CountsDown(static () => Manager.LobbyEnds, TimeText))),
        Card(boxes = Node.Create<RewardBoxBar>()).Aligned(Align.Center, Align.Stretch).GrowY(),
        Card(Row(Lobby.Fact("three-friends", txPlayers = Text()).GrowX(), players = Rows<HighLevelPlayer, PlayerIcon>(Row())))
            .Aligned(Align.Center, Align.Stretch).GrowY());

    /// <summary>One of the strongest players in the raid.</summary>
    sealed class PlayerIcon : ListRow<HighLevelPlayer>
    {
        ItemSlot heroIcon = null!;

        protected override void Show(HighLevelPlayer player)
        {
            heroIcon.Show(Icons.OfHero(player.JobIndex, player.SkinIndex), Theme.Gold);
            heroIcon.Count.Text = $"L{player.RoleUnlockLevel}";
            heroIcon.Tapped = () => ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId);
        }

        protected override Node Build() => heroIcon = ItemSlot(96);
    }
}
