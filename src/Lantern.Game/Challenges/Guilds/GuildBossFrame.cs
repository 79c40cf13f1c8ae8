using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>Base of what stands around a fight against a guild's boss: the time that it still has, the boss, and how it went.</summary>
public abstract class GuildBossFrame<T> : FightFrame<T> where T : GuildBossFrame<T>, new()
{
    Label txLeftTime = null!;
    ResultBand band = null!;
    string shownResult = "";

    protected FoePanel Foe { get; private set; } = null!;

    protected abstract void Leave();

    /// <summary>The server says the time now and then; between that it runs by itself.</summary>
    protected void ShowTime(long seconds) =>
        TimeUtils.GetInstance().AddTimeCountdown(txLeftTime, seconds, "", "", showType: CountTimeShowType.MinSecond);

    /// <param name="isWon">Nothing while it goes on.</param>
    protected void ShowResult(bool? isWon, long damage)
    {
        var word = isWon is { } result ? Word(result ? "胜利" : "时间到") : "";
        if (shownResult == word)
            return;
        (shownResult, band.Node.Active) = (word, word != "");
        if (word != "")
            band.Show(isWon == true, word, damage > 0 ? $"{Word("伤害")}{Colon}{damage:N0}" : "", afterFall: isWon == true);
    }

    protected override Node Build() => Edges(
        [txLeftTime = Clock()], [Foe = Node.Create<FoePanel>().OnStage(), band = Node.Create<ResultBand>().OnStage().WithHaul().Hidden()], Exit(Leave));
}
