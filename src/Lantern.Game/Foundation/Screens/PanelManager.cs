namespace Lantern.Game.Foundation.Screens;

/// <summary>Knows the view of each class, and how many panels are open.</summary>
public sealed class PanelManager : Singleton<PanelManager>
{
    readonly Dictionary<Type, BaseView> views = [];
    readonly List<BasePanel> basePanels = [];

    /// <summary>The player leaves all that he has opened. What would only open with an answer of the server he wants no more either.</summary>
    public event Action? PutAway;

    /// <summary>The dialog or panel of that class; made and set up, but not yet shown, when it is first asked for.</summary>
    public T Get<T>() where T : BaseView, new()
    {
        if (views.TryGetValue(typeof(T), out var view) && !view.IsDestroyed)
            return (T)view;
        var made = Node.Create<T>();
        made.Node.Active = false;
        made.Node.SetParent(made.Home);
        made.AwakeInit();
        return made;
    }

    public void AddPanel(BasePanel basePanel)
    {
        if (!basePanels.Contains(basePanel))
            basePanels.Add(basePanel);
    }

    /// <summary>Forgets panels that have ended.</summary>
    public void Refresh() => basePanels.RemoveAll(static panel => panel.IsDestroyed);

    /// <summary>What the player has opened last of all that is open; nothing while he sees the ground that all of it lies on.</summary>
    /// <param name="orQuestion">Also what waits for a decision.</param>
    public BaseView? FindTop(bool orQuestion = true)
    {
        var root = UiRoot.GetInstance();
        foreach (var layer in (ReadOnlySpan<Node>)[root.Dialogs, root.Screens, root.Panels])
            for (var i = layer.Children.Count - 1; i >= 0; i--)
                if (layer.Children[i] is { Active: true } node && node.GetComponent<BaseView>() is { IsGround: false } view
                    && (orQuestion || !view.IsQuestion))
                    return view;
        return null;
    }

    /// <summary>Puts away all that lies over the ground, for what the player wants to see there.</summary>
    /// <param name="andQuestions">Otherwise these go on waiting for their answer.</param>
    public void ShowGround(bool andQuestions = true)
    {
        App.Current.Notify(PutAway);
        for (var view = FindTop(andQuestions); view is not null; view = FindTop(andQuestions))
        {
            view.GiveWay();
            if (view.IsShown)
                return;
        }
    }

    /// <summary>The hero has risen: whatever is open says so, in its lists, too. On the stage it would only be told again how a fight went.</summary>
    public void WriteAgain()
    {
        var stage = UiRoot.GetInstance().Stage;
        foreach (var view in views.Values.Where(view => view is { IsShown: true, IsGround: false } && view.Home != stage).ToList())
            WriteAgain(view.Node);
    }

    /// <summary>However they were shown or hidden.</summary>
    public int GetOpenedPanelNumber()
    {
        var count = 0;
        foreach (var panel in basePanels)
            if (panel.Node.Active && !panel.IsDestroyed)
                count++;
        return count;
    }

    internal void Add(BaseView view)
    {
        if (!views.TryGetValue(view.GetType(), out var older) || older.IsDestroyed)
            views[view.GetType()] = view;
        Refresh();
        if (view is BasePanel panel)
            AddPanel(panel);
    }

    static void WriteAgain(Node node)
    {
        for (var i = 0; i < node.Components.Count; i++)
            (node.Components[i] as IWritten)?.Translate();
        for (var i = 0; i < node.Children.Count; i++)
            WriteAgain(node.Children[i]);
    }
}
