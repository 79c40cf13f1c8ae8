using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation;

/// <summary>
/// The clock of the game: runs callbacks on each fixed step and each second, and the regular jobs. The settings of edition and server are in
/// GameManager.Edition.cs.
/// </summary>
public sealed partial class GameManager : SceneSingleton<GameManager>, IFixedStep
{
    /// <summary>Frame rates that the player can choose from.</summary>
    public static readonly int[] frameRate = [30, 60, 90, 120, 144];

    readonly CallbackList fixedStepEvents = new();
    readonly CallbackList oneSecondEvents = new();
    readonly JobTimer[] jobs = [.. Enum.GetValues<ClockJob>().Select(NewTimer)];
    float elapsedSeconds;
    bool heartBeat;

    /// <summary>Whether to report the hero's position to the server. True in villages, where players see each other.</summary>
    public bool syncPosition;

    /// <summary>Whether to request party, events, news and buffs from the server regularly. True while a role is in the game.</summary>
    public bool syncStatus;

    public StepPhase Phase => StepPhase.Simulation;

    /// <summary>Runs the callback on every fixed step; the newest callback runs first.</summary>
    public void AddFixedStepEvent(Action callback) => fixedStepEvents.Add(callback);

    public void RemoveFixedStepEvent(Action callback) => fixedStepEvents.Remove(callback);

    /// <summary>Runs the callback once per second of game time; the newest callback runs first.</summary>
    public void AddOneSecondUpdateEvent(Action callback) => oneSecondEvents.Add(callback);

    public void RemoveOneSecondEvent(Action callback) => oneSecondEvents.Remove(callback);

    public void SetJob(ClockJob job, Action work) => jobs[(int)job].Work = work;

    public void StartHeartBeat() => heartBeat = true;

    /// <summary>Runs the callback after <paramref name="during"/> seconds of game time.</summary>
    public void RunDelayTime(Action? callback, float during) => Agenda.GetInstance().Add(Wait.Seconds(during), callback);

    /// <summary>Runs the callback at the end of the current frame.</summary>
    public void RunNextFrame(Action? callback) => Agenda.GetInstance().Add(Wait.EndOfFrame, callback);

    public T CreateObject<T>(ViewTemplate<T> template, Node? parent = null) where T : Component, new() => template.Create(parent);

    public void FixedStep()
    {
        var delta = App.Clock.FixedDelta;
        fixedStepEvents.Run(App);
        elapsedSeconds += delta;
        if (elapsedSeconds >= 1)
        {
            elapsedSeconds -= 1;
            oneSecondEvents.Run(App);
        }
        for (var job = 0; job < jobs.Length; job++)
            if (IsOn((ClockJob)job) && jobs[job].IsDueAfter(delta))
                App.Notify(jobs[job].Work);
    }

    static JobTimer NewTimer(ClockJob job) => job switch
    {
        ClockJob.FillStorageBox => new JobTimer(60, isEndIncluded: true),
        ClockJob.SendHeartbeat or ClockJob.ReportPosition or ClockJob.RefreshBuffs => new JobTimer(5),
        // Nine of the ten seconds count as passed, so that the first requests are sent about one second after a role first enters the game.
        _ => new JobTimer(10, elapsed: 9),
    };

    bool IsOn(ClockJob job) => job switch
    {
        ClockJob.FillStorageBox => true,
        ClockJob.SendHeartbeat => heartBeat,
        ClockJob.ReportPosition => syncPosition,
        _ => syncStatus,
    };
}
