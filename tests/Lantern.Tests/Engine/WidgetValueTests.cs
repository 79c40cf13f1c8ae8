/*
 * Checks which value changes toggles and sliders report to their listeners. Widget puts a control
 * on a node in the scene; the tests then compare assignments and clicks, which notify, with the
 * silent setters, which don't.
 */
namespace Lantern.Tests.Engine;

public class WidgetValueTests
{
    static T Widget<T>(HeadlessApp game) where T : Control, new()
    {
        var node = Node.WithRect(typeof(T).Name);
        node.SetParent(game.Scene);
        return node.AddComponent<T>();
    }

    [Fact]
    public void Grouped_toggles_report_only_changes_starting_with_the_toggle_turned_off()
    {
        using var game = new HeadlessApp();
        var group = new ToggleGroup();
        var events = new List<string>();
        var (a, b) = (Widget<Toggle>(game), Widget<Toggle>(game));
        a.Group = b.Group = group;
        a.SetIsOnWithoutNotify(true);
        a.AddListener(isOn => events.Add($"a {isOn}"));
        b.AddListener(isOn => events.Add($"b {isOn}"));

        a.IsOn = true;
        // Clicking the chosen toggle of a group doesn't turn it off, so there is nothing to
        // report.
        a.Click();
        Assert.Empty(events);

        b.Click();
        Assert.Equal(["a False", "b True"], events);

        a.SetIsOnWithoutNotify(true);
        Assert.Equal(2, events.Count);
        Assert.Same(a, group.Chosen);

        // This listener turns a on again while the click on b is still switching it off. The
        // choice returns to a before b has reported, so "b True" must not appear.
        a.AddListener(isOn => a.IsOn = true);
        events.Clear();
        b.Click();
        Assert.Same(a, group.Chosen);
        Assert.DoesNotContain("b True", events);
    }

    [Fact]
    public void Slider_value_stays_within_its_range()
    {
        using var game = new HeadlessApp();
        var slider = Widget<Slider>(game);
        var values = new List<float>();
        slider.AddListener(values.Add);
        slider.Value = 1.75f;
        slider.Value = 3;
        slider.SetValueWithoutNotify(0.5f);
        slider.Value = -2;
        // 1.75 is limited to 1 and reported; 3 also ends at 1, which is no change. 0.5 is set
        // silently, and -2 becomes 0.
        Assert.Equal([1, 0], values);

        var presetSlider = new Slider { Value = 9, Interactable = false };
        Node.WithRect("early").Attach(presetSlider);
        Assert.Equal(1, presetSlider.Value);
    }
}
