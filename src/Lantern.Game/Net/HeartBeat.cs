using Lantern.Game.Foundation.Timing;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Tells the server every few seconds that the player is there, and in which language.</summary>
public sealed class HeartBeat : Singleton<HeartBeat>, IStartsWithGame
{
    protected override void Init() => GameManager.GetInstance().SetJob(ClockJob.HeartBeat, Beat);

    static void Beat() => SyncUtils.GetInstance().BaseRequest(new Int32Array2Data { Values = { SyncUtils.Language } }, Messages.HeartBeat);
}
