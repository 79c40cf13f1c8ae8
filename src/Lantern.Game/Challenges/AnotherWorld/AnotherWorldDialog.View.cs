/*
 * Builds and fills the page in two halves that refresh separately. ShowGates draws the
 * difficulties, the fights and the poster's right side from the list of gates and the player's
 * choice; ShowParty draws the attempts, the poster's left side and the buttons from Info. SetUp
 * binds each half to its own data, and taps on a difficulty or a fight store the choice and call
 * ShowGates again. Build assigns the controls that both halves write to, so it has to run before
 * them.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

public sealed partial class AnotherWorldDialog
{
    const float DifficultyWidth = 344;

    Label txStory = null!;
    Poster poster = null!;
    RowList<Difficulty, UiAWDifficultItem> difficultyList = null!;
    RowList<FightCard, FightRow> bossList = null!;
    Label txRewardTimes = null!;
    Label txMinChallengeLevel = null!;
    Button btExitParty = null!;
    Button btBringCompanions = null!;
    Button btCreateParty = null!;
    Button btMain = null!;
    Label txMain = null!;

    protected override void Refresh()
    {
        ShowGates();
        ShowParty();
    }

    void ShowGates()
    {
        // Until the gates are known, the range is empty and no difficulty is listed. After that,
        // each difficulty from 1 to Hardest gets a row, even with no living boss. Gates with a
        // running fight count as living.
        difficultyList.Show(Enumerable.Range(1, Manager.challenges.IsKnown ? AnotherWorldRules.Hardest : 0).Select(star => new Difficulty(
            star, Manager.challenges.Count(gate => gate.DifficultLevel == star && gate.Status != ChallengeStatus.Killed), star == difficulty,
            () => ChooseDifficulty(star))));
        bossList.Show(Manager.challenges.Where(gate => gate.DifficultLevel == difficulty).SelectMany(CardsOf));
        // Before a gate is chosen, the first one of this difficulty is shown.
        var world = (ChosenGate ?? Manager.challenges.FirstOrDefault(gate => gate.DifficultLevel == difficulty)) is { } shownGate ? FindWorld(shownGate) : null;
        txStory.Text = world is null ? "" : $"{world.GetName()}{Colon}{world.GetGlobalDesc()}";
        // If no world is found, only the story is emptied; the poster keeps its last stage and
        // foes.
        if (world is not null)
            poster.Show(world.mapModuleTemplate).Right(FoesOf(world));
    }

    /// <summary>
    /// Returns null if there is no template for the gate's index, so callers have to check.
    /// </summary>
    static AnotherWorldMonsterTemplate? FindWorld(AnotherWorldChallenge gate) => ScriptObjectManager.GetInstance().GetAnotherWorldMonsterTemplate(gate.Index);

    /// <summary>Returns the monsters with the main boss last, where <see cref="Poster"/> expects the largest figure.</summary>
    static IEnumerable<PosterFigure> FoesOf(AnotherWorldMonsterTemplate world) => world.monsterTemplates.Select(PosterFigure.Foe).Reverse();

    IEnumerable<FightCard> CardsOf(AnotherWorldChallenge gate)
    {
        // The pattern also rejects a world without monsters. Such a gate gets no card, which is
        // why the result is a sequence and not a single card.
        if (FindWorld(gate) is not { monsterTemplates: [var mainBoss, ..] } world)
            return [];
        return
        [
            new(world.mapModuleTemplate, mainBoss.GetName(), StatusOf(gate), () => Choose(gate))
            {
                // A beaten boss is drawn as a silhouette.
                Foes = [PosterFigure.Foe(mainBoss) with { IsShadow = gate.Status == ChallengeStatus.Killed }],
                Note = AnotherWorldManager.NumberToStar(gate.DifficultLevel),
                IsChosen = gate.AnotherWorldChallengeId == chosenGateId,
            },
        ];
    }

    /// <summary>Returns whether the gate is free, in red if it isn't.</summary>
    static string StatusOf(AnotherWorldChallenge gate) => gate.Status switch
    {
        ChallengeStatus.Killed => $"<color=#f33>{Word("已击杀")}</color>",
        ChallengeStatus.InFight => $"<color=#f33>{Word("挑战中")}</color>",
        _ => Word("空闲"),
    };

    void ShowParty()
    {
        // Both are null until the first answer arrives. A null party alone means that the player
        // has none.
        var mine = Info?.MineInfo;
        var party = Info?.TeamInfo;
        txRewardTimes.Text = mine is null ? "…" : Word($"奖励:{mine.RewardTimes} / 挑战:{mine.ChallengeTimes}");
        txMinChallengeLevel.Text = mine is null
            ? "…"
            : $"{Word("目标难度")}{Colon}{AnotherWorldManager.NumberToStar(mine.MinChallengeLevel)}{Space}({Word("已解锁")}{Colon}{AnotherWorldManager.NumberToStar(mine.UnlockLevel)})";
        // The seekers' list can be opened from here only while no fight is running; during a
        // fight, null takes the place of that action.
        poster.Left(party is null
            ? OwnFigure()
            : PosterFigure.Party(party.RoleInfos.Take(PartyRules.MaxMembers).Select(FigureOf), IsFighting ? null : Open<AnotherWorldLFGRoleListDialog>,
                "..."));
        btExitParty.Node.Active = party is not null && !IsFighting;
        // Waits for the player's own data, so that the button doesn't appear before it is known
        // whether there is a party.
        btCreateParty.Node.Active = mine is not null && party is null;
        // Reads the flag set in the line above, so the order matters. A team of one has no
        // companions to bring.
        btBringCompanions.Node.Active = btCreateParty.Node.Active && TeamManager.GetInstance().MemberCount > 1;
        ShowMainButton();
    }

    /// <summary>
    /// Yields no figure while there is no current role.
    /// </summary>
    static IEnumerable<PosterFigure> OwnFigure() => RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
        ? [PosterFigure.Hero(role.job.Value, role.skinIndex.Value) with { Name = role.name, NameColor = Theme.Jade }] : [];

    /// <summary>
    /// RoleBaseInfo needs no null check here, because AnotherWorldManager puts an empty one into
    /// members that come without it.
    /// </summary>
    static PosterFigure FigureOf(AnotherWorldRoleInfo member) => PosterFigure.Hero(member.RoleBaseInfo.RoleJobIndex, member.RoleBaseInfo.RoleSkinIndex) with
    {
        Name = member.RoleBaseInfo.RoleName,
        NameColor = member.RoleId == SyncUtils.GetInstance().GetRoleId() ? Theme.Jade : Theme.Paper,
        Subtitle = $"<sprite=52>{ColoredCount(member.RewardTimes)} <sprite=53>{ColoredCount(member.ChallengeTimes)}",
        Tap = () => OnMemberClick(member),
    };

    static string ColoredCount(int times) => times < 1 ? $"<color=#f33>{times}</color>" : $"{times}";

    /// <summary>Shows the possible action on the main button, or the reason why the button is disabled.</summary>
    void ShowMainButton()
    {
        // The first matching case wins, so the order matters. A running fight comes before the
        // head count: a party that has lost a member can still continue, while without a fight it
        // is told that it is too small. The cases after the first three can rely on a party being
        // present. An empty text marks the wait before the next fight.
        var (text, isPossible) = Info switch
        {
            null => ("…", false),
            { TeamInfo: null, MineInfo.IsLFG: true } => (Word("取消寻找"), true),
            { TeamInfo: null } => (Word("寻找队伍"), true),
            _ when IsFighting => (Word("继续挑战"), true),
            { TeamInfo.RoleInfos.Count: < PartyRules.MaxMembers } info => (Word(info.MineInfo?.IsLFG == true ? "队友正在赶来" : "人数不足"), false),
            _ when !Manager.NextFightAt.IsOver => ("", false),
            _ => (Word("开始挑战"), true),
        };
        // A changed text shows that the server has answered, which ends the wait begun by
        // ToggleSearch or Challenge. The comparison has to come before the new text is written.
        if (txMain.Text != text)
            btMain.StopWaitingForAnswer();
        (txMain.Text, btMain.Interactable) = (text, isPossible);
        // The countdown fills the empty label. Its callback requests the info again, and the
        // answer leads back here through ShowParty, where the button can then offer the fight.
        if (text == "")
            TimeUtils.GetInstance().AddTimeCountdown(txMain, Manager.NextFightAt, RefreshAnotherWorldInfo);
    }

    protected override Node Build() => Lobby.Of("异界", txStory = Muted(), poster = Node.Create<Poster>(),
        [
            // The spacer must not grow: only then do both texts shrink if the row is too narrow for them.
            Row(
                Pressable(Row(Lobby.Fact("stamper", txRewardTimes = Text()), Icon("plus", 30, Theme.Paper)).Spacing(Theme.SmallGap), BuyRewardedFight), Spacer(0),
                Pressable(Row((txMinChallengeLevel = Text("", 28)).Bold().OneLine(), Icon("chevron-down", 30, Theme.Paper))
                    .Spacing(Theme.SmallGap).Height(72), EditMinDifficulty)).Aligned(Align.Stretch, Align.Center),
            Lobby.ActionBar(
                Lobby.Shop(OpenShop),
                btExitParty = Lobby.SmallButton("exit-door", "离开队伍", static () => Request(Messages.AnotherWorldLeave)),
                btBringCompanions = Lobby.SmallButton("three-friends", "带上队友", static () => Request(Messages.AnotherWorldParty)),
                btCreateParty = Button("创建队伍", Create).Width(240),
                btMain = PrimaryButton(txMain = Text(), OnMainClick)),
        ],
        Row(
            (difficultyList = Rows<Difficulty, UiAWDifficultItem>(Column().Spacing(Theme.SmallGap))).Width(DifficultyWidth).GrowY(),
            (bossList = Rows<FightCard, FightRow>(Column().Spacing(Theme.SmallGap))).GrowX().GrowY().Awaits(Manager.challenges)).Spacing(Theme.Gap)
            .Aligned(Align.Start, Align.Stretch).GrowY());
}

/// <summary>A difficulty, with the numbers of its stars and of its living bosses.</summary>
sealed record Difficulty(int Stars, int LivingBosses, bool IsChosen, Action Choose);

/// <summary>A difficulty, with a button that lists the possible drops.</summary>
sealed class UiAWDifficultItem : ListRow<Difficulty>
{
    /// <summary>
    /// A copy with a border, so the shared button style stays unchanged.
    /// </summary>
    static readonly PanelStyle chosenStyle = Theme.Button with { Border = Theme.Gold, BorderWidth = 3 };

    Label txName = null!;
    Label txLivingBosses = null!;

    protected override void Show(Difficulty difficulty)
    {
        txName.Text = AnotherWorldManager.NumberToStar(difficulty.Stars);
        txLivingBosses.Text = difficulty.LivingBosses > 0 ? $"x{difficulty.LivingBosses}" : $"<color=#f33>x{difficulty.LivingBosses}</color>";
        // The plain style is set explicitly too, so that a row loses its border when another
        // difficulty is chosen.
        this.Background(difficulty.IsChosen ? chosenStyle : Theme.Button);
    }

    /// <summary>
    /// The chest is a button inside the row's button: it opens the drops, while the rest of the row
    /// chooses the difficulty. Both actions read Item when tapped, so they use the difficulty the
    /// row shows at that moment.
    /// </summary>
    protected override Node Build() => Pressable(Row(
        Pressable(Row(Icon("locked-chest", 38, Theme.Gold)).Aligned(Align.Center, Align.Center).Width(80), () => View<BoxInfoDialog>().Show(AllGates(), Item.Stars)),
        (txName = Text("", 30)).OneLine().GrowX(), (txLivingBosses = Text("", 28)).Bold())
        .Spacing(0).Padding(new Insets(0, 0, Theme.Margin, 0)).GrowY(), () => Item.Choose()).Node;

    /// <summary>
    /// Wraps the gates of all difficulties in a new message, the form in which BoxInfoDialog
    /// receives them. The stars are passed separately.
    /// </summary>
    static AnotherWorldChallengeList AllGates() => new() { AnotherWorldChallengeValues = { AnotherWorldManager.GetInstance().challenges } };
}
