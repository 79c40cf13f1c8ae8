namespace Lantern.Game.Foundation.Screens;

/// <summary>Knows the panels and how many of them are open.</summary>
public sealed class PanelManager : Singleton<PanelManager>
{
    readonly List<BasePanel> basePanels = [];
    int _openedPanelNumber;

    /// <summary>The panel of that class; made, but not yet shown, when it is first asked for.</summary>
    public T Get<T>() where T : BasePanel, new()
    {
        var layer = UiRoot.GetInstance().Panels;
        foreach (var child in layer.Children)
            if (child.GetComponent<T>() is { } panel)
                return panel;
        var made = Node.Create<T>();
        made.Node.Active = false;
        made.Node.SetParent(layer);
        return made;
    }

    public void AddPanel(BasePanel basePanel)
    {
        if (!basePanels.Contains(basePanel))
            basePanels.Add(basePanel);
    }

    /// <summary>Counts anew; destroyed panels are forgotten.</summary>
    public void Refresh()
    {
        basePanels.RemoveAll(static panel => panel.IsDestroyed);
        _openedPanelNumber = basePanels.Count(static panel => panel.Node.Active);
    }

    /// <summary>As of the last time a panel was shown or hidden.</summary>
    public int GetOpenedPanelNumber() => _openedPanelNumber;
}
