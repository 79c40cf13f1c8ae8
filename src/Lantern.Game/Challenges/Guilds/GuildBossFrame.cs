using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>Base of the views during a fight against a guild's boss. They show the time left, the boss and the result.</summary>
public abstract class GuildBossFrame<T> : FightFrame<T> where T : GuildBossFrame<T>, new()
{
    ResultBand resultBand = null!;
    string shownResult = "";

    protected FoePanel Foe { get; private set; } = null!;

    protected abstract Deadline Ends { get; }

    protected abstract void Leave();

    /// <param name="isWon">Null while the fight is running.</param>
    protected void ShowResult(bool? isWon, long damage)
    {
        var word = isWon is { } result ? Word(result ? "胜利" : "时间到") : "";
        if (shownResult == word)
            return;
        (shownResult, resultBand.Node.Active) = (word, word != "");
        if (word != "")
            resultBand.Show(isWon == true, word, damage > 0 ? $"{Word("伤害")}{Colon}{damage:N0}" : "", showsDeathFirst: isWon == true);
    }

    protected override Node Build() => Edges(
        [TimeLabel(() => Ends, secondsLeft => Ends == default ? "" : TimeLeft(secondsLeft))],
        [Foe = Node.Create<FoePanel>().PinToStage(), resultBand = Node.Create<ResultBand>().PinToStage().WithGains().Hidden()], Exit(Leave));
}
