using Lantern.Engine.Input;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Screens;

/// <summary>Closes the topmost menu or view when the player presses Escape. While a text field has the focus, Escape only ends typing.</summary>
public sealed class EscapeKey : SceneSingleton<EscapeKey>, IFrameStep, IStartsWithGame
{
    public FramePhase FramePhase => FramePhase.Work;

    public void FrameStep()
    {
        // This component exists from the start of the game, so it runs before a text field handles the key and loses the focus.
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
