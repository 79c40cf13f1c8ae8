using Lantern.Engine.Timing;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>Base of what stands around a fight against a guild's boss: the time that it still has, the boss, and how it went.</summary>
public abstract class GuildBossFrame<T> : FightFrame<T>, IFixedStep where T : GuildBossFrame<T>, new()
{
    Label txLeftTime = null!;
    ResultBand band = null!;
    long leftTime;
    float counter;
    string shownResult = "";

    protected FoePanel Foe { get; private set; } = null!;

    /// <summary>The server says the time now and then.</summary>
    public void FixedStep()
    {
        if ((counter += App.Clock.FixedDelta) < 1)
            return;
        counter--;
        leftTime--;
        ShowTime();
    }

    protected abstract void Leave();

    protected void ShowTime(long seconds)
    {
        (leftTime, counter) = (seconds, 0);
        ShowTime();
    }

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

    void ShowTime() => txLeftTime.Text = TimeUtils.GetInstance().GetCountdownTimeStringMinSec(leftTime);

    protected override Node Build() => Edges(
        [txLeftTime = Clock()], [Foe = Node.Create<FoePanel>().OnStage(), band = Node.Create<ResultBand>().OnStage().WithHaul().Hidden()], Exit(Leave));
}
