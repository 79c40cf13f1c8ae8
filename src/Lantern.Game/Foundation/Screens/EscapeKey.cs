using Lantern.Engine.Input;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Screens;

/// <summary>Escape closes what lies on top. Whoever is typing only stops typing.</summary>
public sealed class EscapeKey : SceneSingleton<EscapeKey>, IFrameStep, IStartsWithGame
{
    bool wasTyping;

    public FramePhase FramePhase => FramePhase.Work;

    public void FrameStep()
    {
        // The field itself hears the key in the same frame, before this or after it.
        var isTyping = App.Pointer.Focus is not null;
        foreach (var (key, _) in App.Input.Keys)
            if (key == Key.Escape && !isTyping && !wasTyping)
                PanelManager.GetInstance().FindTop()?.Back();
        wasTyping = isTyping;
    }
}
