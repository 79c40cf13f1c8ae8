namespace Lantern.Game.Foundation.Timing;

/// <summary>Runs a callback every few seconds for as long as an object is shown. Once hidden, the object has to ask again.</summary>
public sealed class AutoRefreshUtils : Singleton<AutoRefreshUtils>
{
    readonly List<RefreshValue> _refreshValues = [];

    /// <summary>One for each object: asking again replaces the old one and starts its time anew.</summary>
    public void AddAutoRefresh(Node bindObject, int refreshSecond, Action? callback)
    {
        TryRemoveRefresh(bindObject);
        _refreshValues.Add(new RefreshValue(bindObject, refreshSecond, callback));
        GameManager.GetInstance().AddFixedStepEvent(Step);
    }

    public void TryRemoveRefresh(Node bindObject)
    {
        _refreshValues.RemoveAll(value => value.BindObject == bindObject);
        RestWhenEmpty();
    }

    void Step()
    {
        var delta = GameManager.GetInstance().App.Clock.FixedDelta;
        for (var i = _refreshValues.Count - 1; i >= 0; i--)
        {
            // A callback may have removed others.
            if (i >= _refreshValues.Count)
                continue;
            var value = _refreshValues[i];
            if (!value.BindObject.ActiveInHierarchy)
                _refreshValues.RemoveAt(i);
            else
                value.Step(delta);
        }
        RestWhenEmpty();
    }

    void RestWhenEmpty()
    {
        if (_refreshValues.Count == 0)
            GameManager.GetInstance().RemoveFixedStepEvent(Step);
    }

    sealed class RefreshValue(Node bindObject, int refreshSecond, Action? callback)
    {
        float refreshCounter;

        public Node BindObject => bindObject;

        public void Step(float delta)
        {
            var isDue = refreshCounter > refreshSecond;
            refreshCounter += isDue ? delta - refreshSecond : delta;
            if (isDue)
                callback?.Invoke();
        }
    }
}
