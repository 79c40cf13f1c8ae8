/*
 * Builds the dungeon page and fills its controls from the dungeon, the server's details and the
 * state of party, matchmaking and inventory. Build stores the controls in fields, which the other
 * methods need before they can run. Refresh fills in what depends on the dungeon alone and then
 * calls ShowState for the rest. When only one source changes, the other half of the class calls
 * just ShowParty, ShowFacts, ShowCost or ShowBestTime, so each of these reads the current state
 * anew and can run alone. Detail is null until the server answers, and the page must be
 * presentable in that state too.
 */
using Lantern.Game.Items;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.World;

public sealed partial class DungeonDialog
{
    const int DropColumns = 8;
    const float DropSize = 120;

    readonly List<DifficultyButton> difficulties = [];
    WindowRoot window = null!;
    Label txDesc = null!;
    Poster poster = null!;
    Label txBestTime = null!;
    RowList<ShowDropValue, DropCell> dropList = null!;
    Image imgLeftTimes = null!;
    Label txLeftTimes = null!;
    Image imgCost = null!;
    Label txCost = null!;
    StackLayout costPanel = null!;
    Button btCancelMatch = null!;
    Button btGiveUp = null!;
    Button btChallenge = null!;
    Label txButton = null!;

    protected override void Refresh()
    {
        window.Title.Text = $"{DungeonInfoManager.LevelText(dungeon)} {dungeon.GetName()}";
        txDesc.Text = dungeon.GetGlobalDesc();
        // Only the foes on the right are set here. The left side can change while the dungeon
        // stays the same, so ShowParty fills it.
        poster.Show(dungeon.mapModuleTemplate).Right(DungeonListDialog.FoesOf(dungeon));
        dropList.Show(SortedDrops(dungeon));
        ShowState();
    }

    /// <summary>Updates what can change while the dialog shows the same dungeon.</summary>
    void ShowState()
    {
        // An unfinished run continues at the difficulty at which it was begun. Until the details are known, no difficulty is marked as chosen.
        var chosen = HasUnfinishedRun ? DungeonManager.GetInstance().DifficultyOfRun(dungeon) : Detail is null ? -1 : difficulty;
        // With UnlockDifficult 2, the buttons 0 to 2 are open and the higher ones get a padlock,
        // but all can be tapped. During an unfinished run only the button of that run's difficulty
        // can be tapped. Before the details arrive, no button has a padlock.
        for (var i = 0; i < difficulties.Count; i++)
            difficulties[i].Show(i == chosen, Detail is null || i <= Detail.UnlockDifficult, !HasUnfinishedRun || i == chosen);
        ShowParty();
        ShowBestTime();
        ShowFacts();
        ShowCost();
    }

    /// <summary>Returns each drop once: bound items first, then items that can't be traded, both in data order, then the rest from the rarest down.</summary>
    static IEnumerable<ShowDropValue> SortedDrops(DungeonTemplate dungeon) => dungeon.spawnDetail.Drops
        .SelectMany(static group => group.dropInfoWeightValues).DistinctBy(static drop => drop.itemTemplate)
        .OrderByDescending(static drop => drop switch
        {
            { isBound: true } => (2, default, default),
            { itemTemplate.cantTrade: true } => (1, default, default),
            { itemTemplate: var item } => (0, item.rarity, item.itemType),
        })
        .Select(static drop => new ShowDropValue(drop));

    /// <summary>Shows the party or, during matchmaking, the players found so far: they fight instead of the party.</summary>
    void ShowParty()
    {
        var ownId = SyncUtils.GetInstance().GetRoleId();
        if (IsMatching)
        {
            // Take keeps the count at MaxMembers or below, because Enumerable.Repeat further down
            // throws on a negative count. OfType leaves out members without state data. The list
            // is materialised because it is read three times.
            var matched = MatchManager.GetInstance().matchData.Value!.TeamMemberValues.Take(PartyRules.MaxMembers).Select(static member => member.StateData)
                .OfType<RoleStateData>().Select(state => FigureOf(state.Id, state.Name, state.JobId, state.SkinIndex, state.UnlockLevel)).ToList();
            var first = matched.FirstOrDefault() ?? new PosterFigure((CombatModuleTemplate?)null);
            // Free places are filled with shadows of the first player found, without name or tap,
            // or with an empty figure if nobody has been found yet. Each player found takes the
            // place of one shadow.
            var placeholder = first with { Name = "", Subtitle = Word("匹配中"), IsShadow = true, Tap = null };
            poster.Left(matched.Concat(Enumerable.Repeat(placeholder, PartyRules.MaxMembers - matched.Count)));
            return;
        }
        var party = TeamManager.GetInstance().members.Select(static member => member.encryptionTeamMemberValue.encryptionRoleStateData)
            .Select(state => FigureOf(state.id, state.name, state.jobId, state.skinIndex, state.unlockLevel));
        // The poster gets StartMatch only if the player's soul level is high enough for this
        // dungeon.
        poster.Left(PosterFigure.Party(party, IsUnlocked ? StartMatch : null));

        // Matched players and party members have different types, so both callers pass plain
        // values here. The tap keeps the id and opens the profile of that figure's player.
        PosterFigure FigureOf(long id, string name, int job, int skin, int level) => PosterFigure.Hero(job, skin) with
        {
            Name = name,
            NameColor = id == ownId ? Theme.Jade : Theme.Paper,
            Subtitle = $"L{level}",
            Tap = () => ProfileManager.GetInstance().ShowWithoutActions(id),
        };
    }

    void ShowBestTime()
    {
        // The record carries the index of its dungeon, so that one of another dungeon isn't shown
        // here. Zero seconds counts as no record and leaves the label empty.
        var (index, seconds) = Info.record.Value;
        txBestTime.Text = index == dungeon.index.Value && seconds > 0 ? $"{Word("历史记录")}{Colon}{seconds}s" : "";
    }

    /// <summary>Shows the attempts left or, for an unfinished run, the time left. The main button says what it does, or which soul level it requires.</summary>
    void ShowFacts()
    {
        btGiveUp.Node.Active = HasUnfinishedRun;
        btCancelMatch.Node.Active = IsMatching;
        imgLeftTimes.Sprite = Icons.Get(HasUnfinishedRun ? "hourglass" : "stamper");
        // During an unfinished run OnSecond calls this method each second, which makes the
        // countdown move.
        txLeftTimes.Text = Detail is not { } detail ? "…"
            : HasUnfinishedRun ? $"{Word("剩余时间")}{Colon}{TimeUtils.GetInstance().GetCountdownTimeStringMinSec(RunSecondsLeft)}"
            : $"{Word("剩余次数")}{Colon}{detail.LeftTimes}";
        // The order of the cases matters. A locked dungeon shows its required level even before
        // the details are known, and an unfinished run can be continued with no attempts left.
        // With LeftTimes 0 and LeftResetTimes 1 the button offers a reset, which Challenge turns
        // into a question; with both at 0 it shows the usual text but is disabled.
        var (text, isEnabled) = Detail switch
        {
            _ when !IsUnlocked => ($"{Word("魂力")}{Colon}{dungeon.unlockLevel}", false),
            null => ("…", false),
            _ when HasUnfinishedRun => (Word("继续挑战"), true),
            { LeftTimes: < 1, LeftResetTimes: > 0 } => ($"{Word("重置")} <sprite=23>{dungeon.resetGem}", true),
            { LeftTimes: var attempts } => (Word("开始挑战"), attempts > 0),
        };
        (txButton.Text, btChallenge.Interactable) = (text, isEnabled);
    }

    void ShowCost()
    {
        // Continuing a run shows no price. The texts below are still filled in while the panel is
        // hidden, but a dungeon without a cost has no price to read.
        costPanel.Node.Active = dungeon.Cost is not null && !HasUnfinishedRun;
        if (dungeon.Cost is null)
            return;
        var price = UnitPrice.Of(dungeon.Cost);
        (imgCost.Sprite, imgCost.Color) = (Icons.Get(price.Icon), price.Color);
        // A cost without an item shows only the number, and the icon tells what is paid.
        var amount = dungeon.Cost.Item is { } item ? $"{item.GetName()} x{price.PerItem:N0}" : $"x{price.PerItem:N0}";
        // The amount owned follows in brackets, in red if it doesn't cover one attempt: a price of
        // 50 with 20 owned reads "x50 (20)" with a red 20. These tags override the label's own
        // colour, set below.
        txCost.Text = price.CanPay(1)
            ? $"{amount}{Space}<color=#A7A08E>({price.Owned:N0})</color>"
            : $"{amount}{Space}(<color=#f33>{price.Owned:N0}</color>)";
        txCost.Color = price.Color;
    }

    void ShowCostItem()
    {
        // The panel can be tapped for any cost, but does nothing if the cost is no item.
        if (dungeon.Cost?.Item is { } item)
            ItemUtil.GetInstance().ShowItemTemplate(item);
    }

    protected override Node Build()
    {
        for (var i = 0; i < DungeonTemplate.DifficultyCount; i++)
        {
            // The lambda needs its own copy: all lambdas of a for loop share i, so each button
            // would choose DifficultyCount after the loop. Buttons are added in ascending order
            // because ShowState uses the list index as the difficulty.
            var chosen = i;
            difficulties.Add(new DifficultyButton(i, () => ChooseDifficulty(chosen)));
        }
        costPanel = Lobby.Fact(imgCost = Icon("", 32), txCost = Text());
        return window = Lobby.Of("", txDesc = Muted(), poster = Node.Create<Poster>(),
            [
                Row(Lobby.Fact(imgLeftTimes = Icon("", 32), txLeftTimes = Text()).GrowX(), Pressable(costPanel, ShowCostItem)),
                Lobby.ActionBar(
                    Lobby.Ranks(OpenRanks), Lobby.Rewards(() => View<BoxInfoDialog>().Show(dungeon)),
                    btCancelMatch = Button("取消匹配", () => MatchManager.GetInstance().CancelMatch(dungeon.index.Value)).Width(220),
                    btGiveUp = Button("放弃地牢", GiveUp).Width(180),
                    btChallenge = PrimaryButton(txButton = Text(), Challenge)),
            ],
            Row([.. difficulties.Select(static button => button.Node)]).Spacing(12),
            Row(Heading("奖励").GrowX(), txBestTime = Muted().OneLine()),
            Scroll(dropList = Rows<ShowDropValue, DropCell>(DropSize, "", DropColumns)));
    }

    /// <summary>The button of a difficulty, with its bonus to the drop rate.</summary>
    sealed class DifficultyButton
    {
        readonly int difficulty;
        readonly StackLayout frame;
        readonly Button button;
        readonly Label txName;
        readonly Label txDropBonus;
        readonly Image padlock;

        public DifficultyButton(int difficulty, Action choose)
        {
            // Difficulties needs a name for each index below DifficultyCount, or building the page
            // throws.
            txName = Text(DungeonInfoManager.Difficulties[difficulty]).Bold().OneLine();
            txDropBonus = Text("", 22, Theme.Jade).OneLine(14).Centered();
            // The lowest difficulty has a bonus of 0%, so its label stays hidden, although Show
            // still writes its text.
            txDropBonus.Node.Active = difficulty > 0;
            this.difficulty = difficulty;
            padlock = Icon("padlock", 26, Theme.MutedPaper);
            frame = Column(Row(padlock, txName).Spacing(6).Aligned(Align.Center, Align.Center), txDropBonus).Spacing(0).Aligned(Align.Center, Align.Stretch)
                .Padding(new Insets(6, 4)).Height(Theme.TouchSize);
            button = Pressable(frame, choose);
        }

        public Node Node => button;

        /// <summary>
        /// The padlock and the muted name follow isOpen, while canBeChosen alone decides whether a
        /// tap works. The chosen look wins over the locked one: a chosen difficulty that is still
        /// locked has both name and padlock in ink.
        /// </summary>
        public void Show(bool isChosen, bool isOpen, bool canBeChosen)
        {
            txDropBonus.Text = $"{Word("掉率")}+{DungeonTemplate.DropBonusPerDifficulty * difficulty}%";
            frame.Background(isChosen ? Theme.PrimaryButton : Theme.Button);
            button.Interactable = canBeChosen; // after the background, which decides how a disabled button looks
            txName.Color = isChosen ? Theme.Ink : isOpen ? Theme.Paper : Theme.MutedPaper;
            txDropBonus.Color = isChosen ? Theme.Ink : Theme.Jade;
            padlock.Node.Active = !isOpen;
            padlock.Color = isChosen ? Theme.Ink : Theme.MutedPaper;
        }
    }

    sealed class DropCell : ListRow<ShowDropValue>
    {
        ItemSlot slot = null!;

        protected override void Show(ShowDropValue drop) => slot.Show(drop.dropInfoWeightValue.itemTemplate);

        /// <summary>
        /// The slot measures 120 - 8 = 112 and is centred, which leaves 4 above and below it in a
        /// row of height DropSize.
        /// </summary>
        protected override Node Build() => Row(slot = ItemSlot(DropSize - 8)).Aligned(Align.Center, Align.Center);
    }
}
