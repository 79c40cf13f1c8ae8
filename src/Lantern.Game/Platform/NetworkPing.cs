using Lantern.Engine.Device;

namespace Lantern.Game.Platform;

/// <summary>Measures how long a host takes to answer. One at a time: a further one is ignored meanwhile.</summary>
public sealed class NetworkPing : Singleton<NetworkPing>
{
    const int LaterTimeout = 20;

    bool isRunning;

    /// <summary>Seconds, at least one. The first answer matters most, so nobody waits long for it.</summary>
    public int Timeout
    {
        get;
        set => field = value > 0 ? value : field;
    } = 2;

    /// <summary>The callback gets milliseconds, or -1 without an answer.</summary>
    public void CreatePing(string ip, Action<int> callback)
    {
        if (isRunning || ip == "")
            return;
        isRunning = true;
        App.Current.MainThread.Run(async () =>
        {
            var device = App.Current.Device;
            var time = device.Network == NetworkReach.None ? -1 : await device.Ping(ip, TimeSpan.FromSeconds(Timeout));
            Timeout = LaterTimeout;
            isRunning = false;
            callback(time);
        });
    }
}
