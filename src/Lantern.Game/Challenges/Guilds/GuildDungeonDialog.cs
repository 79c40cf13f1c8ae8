/*
 * Shows the guild's dungeon and lets members join it and its managers open, abandon or close it.
 * Opening the page clears GuildDungeonManager's lobby data and requests it anew; each change of
 * that data runs Refresh, which rebuilds everything from the data and the dungeon's template.
 * While no dungeon is set, the difficulty tabs decide which template is shown; otherwise the index
 * from the latest answer does. The buttons send requests or hand over to the manager, and the page
 * changes when the answer arrives.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The page of the guild's dungeon: difficulty, progress, levels and drops.</summary>
public sealed class GuildDungeonDialog : BaseDialog<GuildDungeonDialog>
{
    /// <summary>
    /// The server's index for "no dungeon", also used by Data before an answer is there.
    /// </summary>
    const int NoDungeon = -1, DropColumns = 8;
    const Rarity MinShownRarity = Rarity.Legend;

    static readonly string[] difficultNames = ["普通", "困难", "大师"];

    readonly List<Toggle> difficultyTabs = [];

    /// <summary>Index of the dungeon in the latest answer. The page already shows this dungeon while it waits for the next answer.</summary>
    readonly Watched<int> latestIndex = RoleInGame.Value(NoDungeon);
    /// <summary>
    /// Position in Templates, which is sorted by guild level. It matters only while latestIndex is
    /// NoDungeon.
    /// </summary>
    int currentDifficulty;
    Label txDesc = null!;
    Poster poster = null!;
    StackLayout difficultyPanel = null!;
    RowList<ShownLevel, LevelView> levels = null!;
    Slider slHp = null!;
    Label txHp = null!;
    Label txStatus = null!;
    Label txLevel = null!;
    Label txMembers = null!;
    Label txScore = null!;
    Label txRequire = null!;
    RowList<ShowDropValue, DropSlot> drops = null!;
    Button btRewardsCheck = null!;
    Button btGiveUpDungeon = null!;
    Button btCloseDungeon = null!;
    Button btMain = null!;
    Label txMain = null!;

    static GuildDungeonManager Manager => GuildDungeonManager.GetInstance();

    /// <summary>The dungeons, the easiest first.</summary>
    static List<GuildDungeonTemplate> Templates =>
        [.. ScriptObjectManager.GetInstance().dataTemplate.guildDungeonTemplates.Where(static dungeon => dungeon.guildDungeonLevels.Count > 0)
            .OrderBy(static dungeon => dungeon.guildLevelRequire)];

    /// <summary>
    /// Never null, which spares the callers a check. The substitute needs the index NoDungeon,
    /// because its EndTime of 0 would otherwise look like an ended dungeon with rewards. Where "no
    /// answer yet" must be told from "no dungeon", the code checks the lobby's value itself.
    /// </summary>
    GuildDungeonData Data => Manager.lobby.Value ?? new GuildDungeonData { Index = NoDungeon };

    /// <summary>
    /// EndTime carries the state of a set dungeon: above 0 it is running, at 0 it has ended with
    /// rewards left to distribute, and below 0 it has ended without any.
    /// </summary>
    bool IsRunning => Data.Index != NoDungeon && Data.EndTime > 0;

    bool HasEnded => Data.Index != NoDungeon && Data.EndTime <= 0;

    /// <summary>Whether there are rewards that haven't been distributed yet.</summary>
    bool HasRewards => IsRunning || HasEnded && Data.EndTime == 0;

    bool IsManager => Data.ManagerRoleIds.Contains(SyncUtils.GetInstance().GetRoleId());

    /// <summary>
    /// Without a dungeon, the chosen tab picks the template, so the game data needs one for each
    /// tab. An index that the game data doesn't know falls back to the easiest dungeon.
    /// </summary>
    GuildDungeonTemplate Template => latestIndex.Value == NoDungeon
        ? Templates[currentDifficulty]
        : ScriptObjectManager.GetInstance().GetGuildDungeonTemplate(latestIndex.Value) ?? Templates[0];

    protected override void SetUp()
    {
        // Matches currentDifficulty, which starts at 0.
        difficultyTabs[0].IsOn = true;
        Manager.lobby.Bind(this, _ => Refresh());
    }

    protected override void OnShow()
    {
        // Until the answer arrives, the status and the main button show "…". latestIndex isn't
        // cleared, so the page doesn't jump to another dungeon meanwhile.
        Manager.lobby.Forget(null);
        Request(Messages.GuildDungeon);
    }

    protected override void Refresh()
    {
        // Must come first, because Template and the tabs' visibility below read it. A missing
        // answer keeps the previous index.
        latestIndex.Value = Manager.lobby.Value?.Index ?? latestIndex.Value;
        var dungeon = Template;
        txDesc.Text = dungeon.GetGlobalDesc();
        poster.Show(dungeon.guildDungeonLevels[^1].guildDungeonLevelValues[0].mainRoom.baseMapModule).Left(GuildBossManager.PartyFigures(guildOnly: true))
            .Right(PosterFigure.Foe(dungeon.finalBossTemplate));
        // Once a dungeon is set, choosing a difficulty would have no effect, so the tabs are
        // hidden. Before the answer is known, they appear only if openUntil has passed.
        difficultyPanel.Node.Active = latestIndex.Value == NoDungeon && (Manager.lobby.IsKnown || Manager.openUntil.Value.IsOver);
        // Cleared levels come from the count of completed ones, so a count of 2 lights the levels
        // at positions 0 and 1. A level is marked as fought only while the dungeon is running.
        levels.Show(dungeon.guildDungeonLevels.Select((level, i) =>
            new ShownLevel(level.guildDungeonLevelValues[0], i < GuildDungeonManager.CompletedLevels(Data), IsRunning && i == Data.LevelIndex)));
        drops.Show(PossibleDropsOf(dungeon));
        // An ended dungeon counts as beaten if it stopped at the last level: with 5 levels, at
        // LevelIndex 4. A running one must have moved past the level of the final boss.
        ShowBoss(dungeon.finalBossTemplate,
            isBeaten: HasEnded ? Data.LevelIndex + 1 == dungeon.guildDungeonLevels.Count : IsRunning && Data.LevelIndex > dungeon.finalBossLevelIndex);
        ShowFacts(dungeon);
        ShowButtons(dungeon);
    }

    void ShowBoss(MonsterTemplate boss, bool isBeaten)
    {
        // Several rooms can hold an entry for this boss; the last one is used. Null means that no
        // damage is known, and the boss is then shown with full health.
        var bossDamage = IsRunning
            ? Data.GuildDungeonRoomInfos.SelectMany(static room => room.BossDamages).LastOrDefault(known => known.Index == boss.index.Value)
            : null;
        // The cast makes it a fraction: 250 of 1000 gives 0.25, where whole numbers would give 0.
        // A maximum of 0 shows an empty bar instead of dividing by it.
        slHp.Value = isBeaten ? 0 : bossDamage is null ? 1 : bossDamage.BossMaxHP > 0 ? Math.Clamp((float)bossDamage.BossHP / bossDamage.BossMaxHP, 0, 1) : 0;
        txHp.Text = $"Lv.{boss.level} {boss.GetName().Replace("★", "")}  " + (isBeaten ? Word("已击败") : $"{bossDamage?.BossHP ?? HealthOf(boss):N0}");
    }

    /// <summary>Returns the full health of a boss. Each dungeon multiplies it by a factor of its own.</summary>
    long HealthOf(MonsterTemplate boss) => (long)((Template.guildDungeonLevels.SelectMany(static level => level.guildDungeonLevelValues)
        .SelectMany(static level => level.mainRoom.guildDungeonRoomMobDetails)
        .FirstOrDefault(mob => mob.monsterTemplate == boss)?.life.Value ?? boss.maxHp.Value) * (double)Template.toughness.Value);

    void ShowFacts(GuildDungeonTemplate dungeon)
    {
        // Without a dungeon, the text depends on whether the next opening time has passed. The
        // answer's absence is checked first, because Data would pass for "no dungeon".
        txStatus.Text = $"{Word("状态")}{Colon}" + (Manager.lobby.Value is null ? "…" : IsRunning
            ? $"{Word("进行中")} · {Word(Data.LevelStatus != DungeonLevelStatus.Waiting ? "战斗中" : "准备中")}"
            : Word(HasEnded ? "已结束" : Manager.NextOpeningAt.IsOver ? "等待开启" : "未开始"));
        // LevelIndex counts from 0, so index 2 of 5 levels is shown as "3/5".
        txLevel.Text = $"{Word("进度")}{Colon}" + (IsRunning ? $"{Data.LevelIndex + 1}/{dungeon.guildDungeonLevels.Count}" : "--");
        txMembers.Text = $"{Word("人数")}{Colon}" + (IsRunning ? $"{Data.GuildDungeonRoomInfos.Sum(static room => room.RoomRoleIds.Count)}" : "--");
        txScore.Text = $"{Word("得分")}{Colon}" + (Data.Index == NoDungeon ? "--" : $"{Data.DungeonScore}{Space}({Word("奖励")} +{Data.DungeonRewardsScale}%)");
        // While the dungeon is open, the main button names the missing soul level.
        var missingSoulLevel = IsRunning || RoleManager.GetInstance().SoulLevel >= GuildRules.DungeonSoulLevel ? ""
            : $"<color=#f33>{Word("魂力")}{Colon}{GuildRules.DungeonSoulLevel}</color>  ";
        txRequire.Text = $"{missingSoulLevel}{Word("公会等级")}{Space}>={dungeon.guildLevelRequire}";
        // Before the answer, Data.GuildLevel is just the substitute's 0, so the requirement isn't
        // marked as missed yet.
        txRequire.Color = Data.GuildLevel < dungeon.guildLevelRequire && Manager.lobby.Value is not null ? Theme.Cinnabar : Theme.MutedPaper;
    }

    void ShowButtons(GuildDungeonTemplate dungeon)
    {
        // Rewards can be viewed by everyone, but giving up and closing need a manager. Giving up
        // also needs a running dungeon, while closing is still possible after the end, as long as
        // rewards are left.
        btRewardsCheck.Node.Active = HasRewards;
        btGiveUpDungeon.Node.Active = IsManager && IsRunning;
        btCloseDungeon.Node.Active = IsManager && HasRewards;
        var soulLevel = RoleManager.GetInstance().SoulLevel;
        // The first matching case wins, so the order matters: a missing answer, a running dungeon,
        // an ended one, the wait for the opening time, the guild level, and at last the right to
        // open. The empty text of the waiting case is a signal for the countdown below.
        var (text, isPossible) = Manager.lobby.Value switch
        {
            null => ("…", false),
            _ when IsRunning => soulLevel < GuildRules.DungeonSoulLevel ? ($"{Word("魂力")}{Colon}{GuildRules.DungeonSoulLevel}", false) : (Word("参加"), true),
            _ when HasEnded => (Word("已结束"), false),
            _ when !Manager.NextOpeningAt.IsOver => ("", false),
            { GuildLevel: var level } when level < Math.Max(GuildRules.DungeonGuildLevel, dungeon.guildLevelRequire) =>
                ($"{Word("公会等级")}{Space}>={dungeon.guildLevelRequire}", false),
            _ => (Word(IsManager ? "申请开启" : "等待开启"), IsManager),
        };
        // A new text means that the situation has changed, so the button stops waiting. A refresh
        // with the same text leaves a tapped button waiting for its answer.
        if (txMain.Text != text)
            btMain.StopWaitingForAnswer();
        (txMain.Text, btMain.Interactable) = (text, isPossible);
        // The countdown writes into the button's label instead. When it ends, the page asks the
        // server again, since opening may now be possible.
        if (text == "")
            TimeUtils.GetInstance().AddTimeCountdown(txMain, Manager.NextOpeningAt, static () => Request(Messages.GuildDungeon));
    }

    /// <summary>Returns the items that a dungeon can drop, from <see cref="MinShownRarity"/> on.</summary>
    static IEnumerable<ShowDropValue> PossibleDropsOf(GuildDungeonTemplate dungeon) =>
        dungeon.guildDungeonLevels.SelectMany(static level => level.guildDungeonLevelValues)
        .SelectMany(static level => level.subRooms.Prepend(level.mainRoom).SelectMany(static room => room.guildDungeonRoomMobDetails)
            .Select(static mob => mob.dropDetail).Append(level.dropDetail))
        .SelectMany(static drop => drop.dropInfoValues).SelectMany(static group => group.dropInfoWeightValues).Select(static drop => drop.itemTemplate)
        .Distinct().Where(static item => item.rarity >= MinShownRarity).OrderBy(static item => item.itemType).ThenByDescending(static item => item.rarity)
        .ThenByDescending(static item => item.index.Value).Select(static item => new ShowDropValue(new() { itemTemplate = item }));

    void Choose(int difficulty)
    {
        // Stored even while the page is hidden, so that the next Refresh uses it.
        currentDifficulty = difficulty;
        if (IsShown)
            Refresh();
    }

    /// <summary>Joins the running dungeon, or requests to open one.</summary>
    void JoinOrOpen()
    {
        // The button is enabled without a running dungeon only if none is set, so Template is the
        // one of the chosen tab. Joining goes through Challenge, which refuses while another
        // action blocks it.
        if (!IsRunning)
            Request(Messages.GuildDungeonOpening, new Int32Array2Data { Values = { Template.index.Value, 0 } });
        else
            GuildBossManager.Challenge(GuildDungeonManager.GetInstance().Join);
    }

    /// <summary>
    /// Asks for confirmation each time, unlike Close.
    /// </summary>
    void GiveUp() => RunUnlessFighting(static () => Confirm("放弃地牢重新选择难度挑战", Messages.GuildDungeonRemoval));

    /// <summary>
    /// Ending a running dungeon early needs a confirmation; one that has already ended is closed at
    /// once.
    /// </summary>
    void Close() => RunUnlessFighting(() =>
    {
        if (IsRunning)
            Confirm("地牢未完成,是否提前结束地牢", Messages.GuildDungeonClose);
        else
            Request(Messages.GuildDungeonClose);
    });

    /// <summary>Runs an action that isn't possible while a level is being fought.</summary>
    void RunUnlessFighting(Action action)
    {
        if (Data.LevelStatus != DungeonLevelStatus.Waiting)
            Toast("请先停止挑战", 2);
        else
            action();
    }

    static void Confirm(string question, IRequest request) =>
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent(question).AddOkButton(() => Request(request), 3000).Show();

    void ShowRewards()
    {
        // The rewards button is visible during the whole run, so the list can still be empty here.
        if (Data.RewardItemValues.Count == 0)
            Toast("暂无奖励", 2);
        else
            View<BoxInfoDialog>().Show(Data);
    }

    protected override Node Build()
    {
        for (var i = 0; i < difficultNames.Length; i++)
        {
            // A copy for the callback, which would otherwise see the loop's final value of i.
            var difficulty = i;
            difficultyTabs.Add(Tab(difficultNames[i], isOn => { if (isOn) Choose(difficulty); }).GrowX());
        }
        difficultyPanel = Tabs([.. difficultyTabs]);
        // The fields are assigned inside the arguments, so Refresh depends on this method having
        // run. The ranking opens at the position of the shown dungeon in Templates, which must
        // have the same order as difficultNames.
        var window = Lobby.Of("公会地牢", txDesc = Muted(), poster = Node.Create<Poster>(),
            [Lobby.ActionBar(
                btRewardsCheck = Lobby.Rewards(ShowRewards),
                Lobby.Ranks(() => View<GuildDungeonRankDialog>().ShowGuildDungeonRank(Templates, difficultNames, Templates.IndexOf(Template))),
                btGiveUpDungeon = Lobby.SmallButton("cycle", "放弃地牢", GiveUp).Destructive(),
                btCloseDungeon = Lobby.SmallButton("exit-door", "结束地牢", Close).Destructive(),
                btMain = PrimaryButton(txMain = Text(), JoinOrOpen).PausesAfterTap())],
            difficultyPanel,
            Column(
                Row(txStatus = Text().OneLine().GrowX(), (txLevel = Text()).OneLine().Width(330)),
                Row((txScore = Text()).OneLine().GrowX(), (txMembers = Text()).OneLine().Width(330))).Spacing(Theme.SmallGap)
                .Padding(new Insets(Theme.Margin, Theme.Gap)).Background(Theme.Card),
            Row(Pressable(Row(Heading("掉落"), Icon("chevron-right", 32, Theme.Gold)).Spacing(Theme.SmallGap).Height(56),
                () => View<BoxInfoDialog>().Show(Template)), Spacer(), txRequire = Muted().OneLine()),
            drops = Rows<ShowDropValue, DropSlot>(Grid(DropColumns, 120)),
            Scroll(levels = Rows<ShownLevel, LevelView>(Grid(2, LevelView.Height))));
        // The bar is added to the poster, so it has to wait until the window above has created it.
        slHp = Lobby.AddHealthBar(poster, txHp = Text());
        return window;
    }
}

/// <summary>A level of the dungeon, and whether it has been cleared or is being fought.</summary>
sealed record ShownLevel(GuildDungeonLevelValue Level, bool IsCleared, bool IsFought);

sealed class LevelView : ListRow<ShownLevel>
{
    public const float Height = 108;

    static readonly PanelStyle foughtStyle = Theme.Card with { Border = Theme.Gold, BorderWidth = 3 };

    Image lamp = null!;
    Label txName = null!;
    RowList<GuildDungeonRoomMobDetail, MobIcon> mobs = null!;

    /// <summary>
    /// Sets both the marked and the plain look each time, so a row that showed another level before
    /// keeps nothing of it. The name and the monsters are those of the main room; subrooms aren't
    /// shown.
    /// </summary>
    protected override void Show(ShownLevel level)
    {
        this.Background(level.IsFought ? foughtStyle : Theme.Card);
        lamp.Color = level.IsCleared ? Theme.Gold : Theme.Line;
        txName.Text = level.Level.mainRoom.GetName();
        txName.Color = level.IsFought ? Theme.Gold : Theme.Paper;
        mobs.Show(level.Level.mainRoom.guildDungeonRoomMobDetails);
    }

    /// <summary>
    /// The height equals that of the grid cells in the dialog, which use the same constant.
    /// </summary>
    protected override Node Build() => Row(
        lamp = Icon("lamp", 52), (txName = Text()).Bold().OneLine().GrowX(), mobs = Rows<GuildDungeonRoomMobDetail, MobIcon>(Row().Spacing(4)))
        .Spacing(Theme.SmallGap).Padding(new Insets(12, 0)).Height(Height).Background(Theme.Card);

    sealed class MobIcon : ListRow<GuildDungeonRoomMobDetail>
    {
        ItemSlot slot = null!;

        /// <summary>
        /// A monster is shown like an item, with its sprite in a slot of one fixed color.
        /// </summary>
        protected override void Show(GuildDungeonRoomMobDetail mob) => slot.Show(Icons.Get(mob.monsterTemplate.sprite), Theme.Azure);

        protected override Node Build() => slot = ItemSlot(72);
    }
}
