namespace Lantern.Game.Foundation.Screens;

/// <summary>Keeps the instance of each view class, and finds and closes open views.</summary>
public sealed class PanelManager : Singleton<PanelManager>
{
    readonly Dictionary<Type, BaseView> views = [];
    readonly List<BasePanel> basePanels = [];

    /// <summary>Raised before all open views close. Listeners discard pending requests whose answer would open a view.</summary>
    public event Action? ClosingAllViews;

    /// <summary>Returns the dialog or panel of this class. On first use it is created and set up, but not shown.</summary>
    public T Get<T>() where T : BaseView, new()
    {
        if (views.TryGetValue(typeof(T), out var view) && !view.IsDestroyed)
            return (T)view;
        var made = Node.Create<T>();
        made.Node.Active = false;
        made.Node.SetParent(made.Parent);
        made.AwakeInit();
        return made;
    }

    public void AddPanel(BasePanel basePanel)
    {
        if (!basePanels.Contains(basePanel))
            basePanels.Add(basePanel);
    }

    /// <summary>Removes destroyed panels from the list.</summary>
    public void Refresh() => basePanels.RemoveAll(static panel => panel.IsDestroyed);

    /// <summary>Returns the topmost open view, or null. Ignores base screens, toasts and views on the stage.</summary>
    /// <param name="includeQuestions">Whether to include questions that wait for an answer.</param>
    public BaseView? FindTop(bool includeQuestions = true)
    {
        var root = UiRoot.GetInstance();
        foreach (var layer in (ReadOnlySpan<Node>)[root.Dialogs, root.Screens, root.Panels])
            for (var i = layer.Children.Count - 1; i >= 0; i--)
                if (layer.Children[i] is { Active: true } node && node.GetComponent<BaseView>() is { IsBaseScreen: false } view
                    && (includeQuestions || !view.IsQuestion))
                    return view;
        return null;
    }

    /// <summary>Closes all views above the base screen.</summary>
    /// <param name="includeQuestions">Whether to close questions, too, instead of leaving them open.</param>
    public void CloseAllViews(bool includeQuestions = true)
    {
        App.Current.Notify(ClosingAllViews);
        for (var view = FindTop(includeQuestions); view is not null; view = FindTop(includeQuestions))
        {
            view.HideWithAllViews();
            // A question that can't be cancelled stays open, and the views below it, too.
            if (view.IsShown)
                return;
        }
    }

    /// <summary>Closes all views in front of an open one, except for questions.</summary>
    public void CloseViewsInFrontOf(BaseView view)
    {
        while (FindTop(includeQuestions: false) is { } top && top != view)
        {
            top.HideWithAllViews();
            if (top.IsShown)
                return;
        }
    }

    /// <summary>
    /// Updates the texts of the views that the player has opened, and of their lists, after the hero's level or soul level has risen. Views on the stage are
    /// left out, because some of them would show the result of the previous fight again.
    /// </summary>
    public void RefreshOpenViews()
    {
        var stage = UiRoot.GetInstance().Stage;
        foreach (var view in views.Values.Where(view => view is { IsShown: true, IsBaseScreen: false } && view.Parent != stage).ToList())
            RefreshOpenViews(view.Node);
    }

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

    static void RefreshOpenViews(Node node)
    {
        for (var i = 0; i < node.Components.Count; i++)
            (node.Components[i] as ILevelDependentText)?.Translate();
        for (var i = 0; i < node.Children.Count; i++)
            RefreshOpenViews(node.Children[i]);
    }
}
