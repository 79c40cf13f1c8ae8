using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>Runs a callback every few seconds for as long as a node is shown. After the node has been hidden, the callback has to be added again.</summary>
public sealed class AutoRefreshUtils : Singleton<AutoRefreshUtils>
{
    /// <summary>Adds the callback and starts its interval anew. Replaces the callback that the node already has.</summary>
    public void AddAutoRefresh(Node bindObject, int refreshSecond, Action? callback) =>
        Agenda.GetInstance().Run(Repeat(bindObject, refreshSecond, callback), null, bindObject);

    public void TryRemoveRefresh(Node bindObject) => Agenda.GetInstance().Cancel(bindObject);

    /// <summary>Time beyond the interval counts towards the next one, so that delays don't add up.</summary>
    static IEnumerator<Wait> Repeat(Node node, int intervalSeconds, Action? callback)
    {
        var start = node.App.Clock.GameSeconds;
        yield return Wait.Frame;
        while (node.ActiveInHierarchy)
        {
            if (node.App.Clock.GameSeconds - start > intervalSeconds)
            {
                start += intervalSeconds;
                node.App.Notify(callback);
            }
            yield return Wait.Frame;
        }
    }
}
