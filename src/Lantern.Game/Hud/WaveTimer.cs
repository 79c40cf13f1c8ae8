using Lantern.Engine.Timing;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Shows how long the current wave has lasted. When all monsters of the turn are defeated, the final time stays visible.</summary>
sealed class WaveTimer : Component, IFixedStep
{
    /// <summary>Milliseconds between two updates. Hundredths of a second that change at every step would distract the player.</summary>
    const long RefreshInterval = 100;

    Label txBattleTimes = null!;
    long start;
    long shownAt;
    bool isRunning;

    public void FixedStep()
    {
        if (isRunning && TimeUtils.GetInstance().RunTime() - shownAt >= RefreshInterval)
            ShowTime();
    }

    protected override void Wake() => SpawnUtil.GetInstance().SetSpawnListener(OnSpawn);

    void OnSpawn(MobSpawnStatus status)
    {
        if (isRunning)
            ShowTime();
        isRunning = status == MobSpawnStatus.StartSpawn;
        txBattleTimes.Node.Active = status != MobSpawnStatus.NotSpawn;
        if (!isRunning)
            return;
        start = TimeUtils.GetInstance().RunTime();
        ShowTime();
    }

    void ShowTime()
    {
        shownAt = TimeUtils.GetInstance().RunTime();
        txBattleTimes.Text = $"{(shownAt - start) / 1000f:N}s";
    }

    protected override Node Build() => Row(txBattleTimes = Text().Right().Outlined().GrowX())
        .ShownWhile(SpawnUtil.GetInstance().turnSize, static size => size > 0);
}
