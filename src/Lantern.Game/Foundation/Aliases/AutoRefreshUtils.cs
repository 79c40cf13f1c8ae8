using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>Runs a callback every few seconds for as long as an object is shown. Once hidden, the object has to ask again.</summary>
public sealed class AutoRefreshUtils : Singleton<AutoRefreshUtils>
{
    /// <summary>One for each object: asking again replaces the old one and starts its time anew.</summary>
    public void AddAutoRefresh(Node bindObject, int refreshSecond, Action? callback) =>
        Agenda.GetInstance().Run(Repeat(bindObject, refreshSecond, callback), null, bindObject);

    public void TryRemoveRefresh(Node bindObject) => Agenda.GetInstance().Cancel(bindObject);

    /// <summary>What is left of a period counts towards the next, so the callback keeps its beat.</summary>
    static IEnumerator<Wait> Repeat(Node shown, int seconds, Action? callback)
    {
        var start = shown.App.Clock.GameSeconds;
        yield return Wait.Frame;
        while (shown.ActiveInHierarchy)
        {
            if (shown.App.Clock.GameSeconds - start > seconds)
            {
                start += seconds;
                shown.App.Notify(callback);
            }
            yield return Wait.Frame;
        }
    }
}
