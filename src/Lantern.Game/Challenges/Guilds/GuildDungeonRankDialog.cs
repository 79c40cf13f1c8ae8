/*
 * Shows one difficulty's guild ranking at a time, fetched from the server when the page opens and
 * again after each tap on an arrow. The caller hands over the templates and names, and the
 * selected difficulty is an index into both lists. RequestData sends the selected template's
 * index, and the answer comes back separately through OnRanks, which fills the watched list that
 * the rows are bound to.
 */
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The ranking of the guilds in the dungeon, one difficulty at a time.</summary>
public sealed class GuildDungeonRankDialog : BaseDialog<GuildDungeonRankDialog>
{
    readonly WatchedList<GuildDungeonRankValue> ranks = new();
    IReadOnlyList<GuildDungeonTemplate> templates = [];
    IReadOnlyList<string> difficultyNames = [];
    int difficulty;
    Label txDifficulty = null!;

    /// <summary>
    /// Stores the selection before Show, because OnShow and Refresh read it. A negative index
    /// selects the first difficulty; templates mustn't be empty, as the request indexes into it.
    /// </summary>
    public void ShowGuildDungeonRank(IReadOnlyList<GuildDungeonTemplate> templates, IReadOnlyList<string> difficultNames, int difficultIndex)
    {
        (this.templates, difficultyNames, difficulty) = (templates, difficultNames, Math.Max(0, difficultIndex));
        Show();
    }

    protected override void SetUp() => ServerMsgManager.GetInstance().On(Messages.GuildDungeonRanks, OnRanks);

    protected override void OnShow() => RequestData();

    protected override void Refresh() => txDifficulty.Text = difficulty < difficultyNames.Count ? Word(difficultyNames[difficulty]) : "";

    /// <summary>Goes to the next or the previous difficulty. After the last comes the first.</summary>
    void MoveBy(int step)
    {
        // Adding the count keeps the remainder from going negative: with 3 templates, stepping
        // back from 0 gives (0 - 1 + 3) % 3 = 2, and stepping on from 2 gives 6 % 3 = 0.
        difficulty = (difficulty + step + templates.Count) % templates.Count;
        Refresh();
        RequestData();
    }

    /// <summary>Applies a ranking, unless it belongs to a difficulty that is no longer shown.</summary>
    void OnRanks(GuildDungeonRankData data)
    {
        // Only the first entry is compared. An empty list, or a first entry without a positive
        // index, names no difficulty and is applied as it is.
        if (data.GuildDungeonRankValues is not [{ DungeonIndex: > 0 and var dungeonIndex }, ..] || dungeonIndex == templates[difficulty].index.Value)
            ranks.Reset(data.GuildDungeonRankValues);
    }

    void RequestData()
    {
        ranks.Forget();
        Request(Messages.GuildDungeonRanks, templates[difficulty].index.Value);
    }

    Button Arrow(string icon, int step) =>
        Button(Row(Icon(icon, 40, Theme.Paper)).Aligned(Align.Center, Align.Center).Size(88, Theme.TouchSize), () => MoveBy(step));

    protected override Node Build() => Window("公会排行",
        Row(Arrow("chevron-left", -1), (txDifficulty = Text("", 34, Theme.Gold)).Bold().Centered().OneLine().GrowX(), Arrow("chevron-right", 1)),
        Scroll(Rows<GuildDungeonRankValue, UiGuildDungeonRankItem>(RankRow.Height, "还没有公会走到这里。").Shows(ranks)));
}

sealed class UiGuildDungeonRankItem : ListRow<GuildDungeonRankValue>
{
    Label txRank = null!;
    Label txName = null!;
    Label txScore = null!;

    protected override void Show(GuildDungeonRankValue guild)
    {
        txRank.Text = $"{guild.GuildRank}";
        txRank.Color = RankRow.ColorOf(guild.GuildRank);
        // If no template is found, the level count is null and nothing follows the slash.
        txName.Text =
            $"{guild.GuildName}{Space}({guild.LevelIndex}/{ScriptObjectManager.GetInstance().GetGuildDungeonTemplate(guild.DungeonIndex)?.guildDungeonLevels.Count})";
        txScore.Text = $"{guild.Score:N0}({guild.RewardBonus}%)";
    }

    protected override Node Build() => Row(
        (txRank = Text("", 34)).Bold().Centered().OneLine().Width(90), txName = Text("", 30).Verbatim().Bold().OneLine().GrowX(),
        (txScore = Text("", 30, Theme.Gold)).Bold().Right().OneLine())
        .Padding(new Insets(8, 0, Theme.Margin, 0)).Height(RankRow.Height).Background(Theme.Button);
}
