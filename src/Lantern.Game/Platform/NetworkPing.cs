using Lantern.Engine.Device;

namespace Lantern.Game.Platform;

/// <summary>Measures how long a host takes to answer. While one measurement runs, further ones are ignored.</summary>
public sealed class NetworkPing : Singleton<NetworkPing>
{
    const int LaterTimeout = 20;

    bool isRunning;

    /// <summary>Time limit of the next measurement in seconds. Values below 1 are ignored. Each measurement resets it to 20.</summary>
    public int Timeout
    {
        get;
        set => field = value > 0 ? value : field;
    } = 2;

    /// <summary>Starts a measurement. The callback gets the time in milliseconds, or -1 without an answer.</summary>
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
