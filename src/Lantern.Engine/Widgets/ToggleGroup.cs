/*
 * Keeps the toggles that joined through Toggle.Group; one that goes on calls in here to switch off
 * the rest.
 */
namespace Lantern.Engine.Widgets;

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup
{
    internal List<Toggle> Members { get; } = [];

    public Toggle? Chosen => Members.Find(static toggle => toggle.IsOn);

    internal void SwitchOffOthers(Toggle chosen, bool notifies)
    {
        // Loops over a copy, because a notified listener may move a toggle to another group.
        foreach (var toggle in Members.ToArray())
            if (toggle != chosen && toggle.IsOn)
            {
                if (notifies)
                    toggle.IsOn = false;
                else
                    toggle.SetIsOnWithoutNotify(false);
            }
    }
}
