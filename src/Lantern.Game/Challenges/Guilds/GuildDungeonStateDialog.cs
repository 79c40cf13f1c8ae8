using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Shown over the guild's dungeon: the level and its time, the boss in this room, and the other rooms, where the player can help as well.</summary>
public sealed class GuildDungeonStateDialog : FightFrame<GuildDungeonStateDialog>
{
    const float SecondsForResult = 4;

    Label txStatus = null!;
    FoePanel bossStatePanel = null!;
    RoomList rooms = null!;
    Button btStartBattle = null!;
    Button btStopBattle = null!;
    ResultBand resultBand = null!;

    /// <summary>
    /// Number of completed levels in the latest message. At first the maximum, so that levels completed before the player came aren't shown
    /// as victories.
    /// </summary>
    int completedLevels = int.MaxValue;

    static GuildDungeonManager Fight => GuildDungeonManager.GetInstance();

    static GuildDungeonTemplate? Template => ScriptObjectManager.GetInstance().GetGuildDungeonTemplate(Fight.state.Value?.Index ?? 0);

    protected override void SetUp() => Fight.state.Bind(this, RefreshData);

    protected override void OnShow()
    {
        rooms.Unfold();
        // After a level was stopped, the curtain still covers the button.
        btStartBattle.IgnoreFurtherTaps();
    }

    protected override void OnHide() => completedLevels = int.MaxValue;

    protected override void Refresh() => RefreshData(Fight.state.Value);

    void RefreshData(GuildDungeonData? dungeon)
    {
        if (dungeon is null)
            return;
        var (isManager, isFought) = (dungeon.ManagerRoleIds.Contains(SyncUtils.GetInstance().GetRoleId()), dungeon.LevelStatus != DungeonLevelStatus.Waiting);
        btStartBattle.Node.Active = isManager && !isFought;
        // The fight against the last boss can't be stopped.
        btStopBattle.Node.Active = isManager && isFought && dungeon.LevelIndex != Template?.finalBossLevelIndex;
        rooms.CanOpenRanks = isFought;
        var completed = GuildDungeonManager.CompletedLevels(dungeon);
        if (completed > completedLevels)
            ShowVictory(dungeon.DungeonScore);
        completedLevels = completed;
        txStatus.Text = ProgressAt(Fight.Ends.SecondsLeft);
        ShowBoss(Fight.Room?.BossDamages.FirstOrDefault());
        rooms.Show(dungeon.GuildDungeonRoomInfos.Where(static room => room.Index != Fight.Room?.Index));
    }

    void ShowVictory(int score)
    {
        resultBand.Node.Active = true;
        resultBand.Show(true, Word("胜利"), $"{Word("得分")}{Colon}{score:N0}", showsDeathFirst: true);
        Later(SecondsForResult, () => resultBand.Node.Active = false, this);
    }

    static string ProgressAt(long secondsLeft) => Fight.state.Value is not { } dungeon ? ""
        : $"{Word("进度")}{Colon}{dungeon.LevelIndex + 1}/{Template?.guildDungeonLevels.Count} "
        + (dungeon.LevelStatus == DungeonLevelStatus.Waiting ? Word("等待开始") : TimeUtils.GetInstance().GetCountdownTimeStringMinSec(secondsLeft));

    void ShowBoss(BossDamage? boss)
    {
        var monster = boss is null ? null : ScriptObjectManager.GetInstance().GetMonsterTemplate(boss.Index);
        bossStatePanel.Node.Active = monster is not null;
        if (monster is not null)
            bossStatePanel.Show(monster.sprite, Theme.Azure, $"Lv.{monster.level} {monster.GetName().Replace("★", "")}",
                boss!.BossHP, boss.BossMaxHP);
    }

    protected override Node Build() => Edges(
        [txStatus = TimeLabel(static () => Fight.Ends, ProgressAt)],
        [bossStatePanel = Node.Create<FoePanel>().PinToStage(), rooms = Node.Create<RoomList>().PinToStage(),
            resultBand = Node.Create<ResultBand>().PinToStage().Hidden()],
        Exit(static () => Request(Messages.GuildDungeonLeave)),
        btStartBattle = ActionButton("crossed-swords", "开始挑战", static () => Request(Messages.GuildDungeonLevelStart)),
        btStopBattle = ActionButton("cross", "停止挑战", static () => Request(Messages.GuildDungeonLevelStop)));
}

/// <summary>
/// Lists the other rooms on the left edge of the stage, each with its boss, the boss's health and the number of players. A tap moves the
/// player to the room.
/// </summary>
sealed class RoomList : Component
{
    const float RowHeight = 72;

    RowList<GuildDungeonRoomInfo, UiGuildDungeonRoom> rooms = null!;
    Image foldIcon = null!;
    Button btFold = null!;
    Button btDamageRank = null!;

    /// <summary>Whether the damage ranking can be opened. Before a fight, no damage has been dealt.</summary>
    public bool CanOpenRanks { set => btDamageRank.Node.Active = value; }

    public void Show(IEnumerable<GuildDungeonRoomInfo> otherRooms)
    {
        rooms.Show(otherRooms);
        btFold.Node.Active = rooms.Node.Children.Any(static room => room.Active);
    }

    public RoomList PinToStage() => StageEdge.PutAtLeft(this);

    /// <summary>Expands the list. Called whenever the player enters a room. The curtain still covers the list then, and the player may go on tapping.</summary>
    public void Unfold()
    {
        SetFolded(false);
        foreach (var room in rooms.Node.Children)
            room.GetComponentInChildren<Button>()?.IgnoreFurtherTaps();
    }

    void SetFolded(bool isFolded)
    {
        rooms.Node.Active = !isFolded;
        foldIcon.Sprite = Icons.Get(isFolded ? "chevron-down" : "chevron-left");
    }

    protected override Node Build() => Column(
        rooms = Rows<GuildDungeonRoomInfo, UiGuildDungeonRoom>(Column().Spacing(4)),
        Row(
            btDamageRank = Pressable(FooterIcon(Icon("podium-winner", 36, Theme.Gold)), static () => View<DamageRankDialog>().OpenFor(Messages.GuildDungeonDamage)),
            btFold = Pressable(FooterIcon(foldIcon = Icon("chevron-left", 28, Theme.Paper)), () => SetFolded(rooms.Node.Active))).Spacing(4)).Spacing(4);

    static Node FooterIcon(Image icon) =>
        Row(icon).Aligned(Align.Center, Align.Center).Height(56).GrowX().Background(Theme.Glass with { Radius = Theme.SmallRadius });

    sealed class UiGuildDungeonRoom : ListRow<GuildDungeonRoomInfo>
    {
        ItemSlot bossIcon = null!;
        Image mainRoomIcon = null!;
        Label txName = null!;
        Label txMembers = null!;
        Slider healthBar = null!;
        Button button = null!;
        int shownRoom = -1;

        /// <summary>Shows a room. Without a boss, only the number of players is shown.</summary>
        protected override void Show(GuildDungeonRoomInfo room)
        {
            // After a change of rooms, the row shows the room that the player left, and the player may go on tapping.
            if (room.Index != shownRoom)
                button.IgnoreFurtherTaps();
            shownRoom = room.Index;
            var boss = room.BossDamages.FirstOrDefault();
            var monster = boss is null ? null : ScriptObjectManager.GetInstance().GetMonsterTemplate(boss.Index);
            mainRoomIcon.Node.Active = room.Index == 0;
            txName.Text = monster?.GetName().Replace("★", "") ?? "";
            txMembers.Text = $"{room.RoomRoleIds.Count}";
            bossIcon.Show(monster is null ? null : Icons.Get(monster.sprite), room.Index == 0 ? Theme.Gold : Theme.Azure);
            healthBar.Value = boss is { BossMaxHP: > 0 } ? Math.Clamp((float)boss.BossHP / boss.BossMaxHP, 0, 1) : 0;
        }

        protected override Node Build() => button = Pressable(Row(
            bossIcon = ItemSlot(52),
            Column(
                Row(mainRoomIcon = Icon("crown", 24), (txName = Text("", 22)).Bold().OneLine(12).GrowX(), Icon("three-friends", 22),
                    (txMembers = Text("", 22)).Bold()).Spacing(4),
                healthBar = Bar(Theme.Cinnabar, 10)).Spacing(4).GrowX())
            .Spacing(Theme.SmallGap).Padding(new Insets(8, 0)).Height(RowHeight).Background(Theme.Glass with { Radius = Theme.SmallRadius }),
            () => Request(Messages.GuildDungeonRoomChange, Item.Index));
    }
}
