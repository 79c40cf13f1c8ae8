using Lantern.Engine.Input;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Screens;

/// <summary>Escape closes what lies on top. Whoever is typing only stops typing.</summary>
public sealed class EscapeKey : SceneSingleton<EscapeKey>, IFrameStep, IStartsWithGame
{
    public FramePhase FramePhase => FramePhase.Work;

    public void FrameStep()
    {
        // There since the game has started, it looks before any field has heard the key.
        foreach (var (key, _) in App.Input.Keys)
            if (key == Key.Escape && App.Pointer.Focus is null)
                CloseTop();
    }

    static void CloseTop()
    {
        if (UiRoot.GetInstance().Notices.GetComponentInChildren<Popup>(includeInactive: false) is { } menu)
            menu.Close();
        else
            PanelManager.GetInstance().FindTop()?.Back();
    }
}
