using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>Runs a callback after a delay in milliseconds. While a callback waits under a key, further ones with that key are ignored.</summary>
public sealed class FastRefreshUtils : Singleton<FastRefreshUtils>
{
    public void Refresh(string keyName, long delayTime, Action? callback)
    {
        var key = (nameof(FastRefreshUtils), keyName);
        if (!Agenda.GetInstance().Has(key))
            Agenda.GetInstance().Add(Wait.RealSeconds(delayTime / 1000f), callback, key);
    }
}
