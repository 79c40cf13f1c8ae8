using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>How long the wave has been fought; when it is beaten, how long it took.</summary>
sealed class WaveTimer : Component
{
    /// <summary>Hundredths that change with every step would only unsettle.</summary>
    const long ShowEvery = 100;

    Label txBattleTimes = null!;
    long start;
    long shown;
    bool isRunning;

    protected override void Wake()
    {
        SpawnUtil.GetInstance().SetSpawnListener(OnSpawn);
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
    }

    protected override void OnDestroy() => GameManager.GetInstance().RemoveFixedStepEvent(OnFixedStep);

    void OnSpawn(MobSpawnStatus status)
    {
        if (status == MobSpawnStatus.StartSpawn)
            start = TimeUtils.GetInstance().TrickTime();
        else if (isRunning)
            ShowTime();
        isRunning = status == MobSpawnStatus.StartSpawn;
        if (isRunning)
            ShowTime();
        txBattleTimes.Node.Active = status != MobSpawnStatus.NotSpawn;
    }

    void OnFixedStep()
    {
        if (isRunning && TimeUtils.GetInstance().TrickTime() - shown >= ShowEvery)
            ShowTime();
    }

    void ShowTime()
    {
        shown = TimeUtils.GetInstance().TrickTime();
        txBattleTimes.Text = $"{(shown - start) / 1000f:N}s";
    }

    protected override Node Build() => Row(txBattleTimes = Text("", 28).Bold().Right().GrowX().Hidden());
}
