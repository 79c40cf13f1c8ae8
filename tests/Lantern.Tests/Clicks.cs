using System.Numerics;

namespace Lantern.Tests;

/// <summary>Finds visible buttons and texts, and clicks buttons.</summary>
static class Clicks
{
    /// <summary>Clicks the frontmost visible button that has a text starting with <paramref name="text"/>.</summary>
    public static void Click(this Node view, string text) => Button(view, text).Click();

    /// <summary>Taps the button with the pointer, so that the protection against accidental double taps applies.</summary>
    public static void Tap(this HeadlessApp game, string text) => game.Tap(Button(game.Scene, text));

    public static void Tap(this HeadlessApp game, Button button)
    {
        var corner = button.TapPoint();
        game.Tap(corner.X, corner.Y);
    }

    /// <summary>Returns a point near the lower right corner of the button, in screen coordinates.</summary>
    public static Vector2 TapPoint(this Button button) => UiRoot.GetInstance().Canvas.ToScreen(
        Vector2.Transform(new Vector2(button.Node.Rect!.Max.X - 20, button.Node.Rect.Min.Y + 10), button.Node.World));

    /// <summary>Returns the frontmost visible button that has a text starting with <paramref name="text"/>.</summary>
    public static Button Button(this Node view, string text) =>
        FindButton(view, text) ?? throw new InvalidOperationException($"No button '{text}' can be seen.");

    /// <summary>Returns all visible texts, from back to front.</summary>
    public static IEnumerable<string> Texts(this Node view)
    {
        if (!view.ActiveInHierarchy)
            yield break;
        if (view.GetComponent<Label>() is { Text.Length: > 0 } label)
            yield return label.Text;
        foreach (var child in view.Children)
            foreach (var text in child.Texts())
                yield return text;
    }

    /// <summary>Returns all visible components of a type, from back to front.</summary>
    public static IEnumerable<T> Shown<T>(this Node view) where T : Component =>
        !view.ActiveInHierarchy ? [] : view.Components.OfType<T>().Concat(view.Children.SelectMany(static child => child.Shown<T>()));

    static Button? FindButton(Node view, string text)
    {
        for (var i = view.Children.Count - 1; i >= 0; i--)
            if (FindButton(view.Children[i], text) is { } found)
                return found;
        return view.GetComponent<Button>() is { } button && view.Texts().Any(shown => shown.StartsWith(text)) ? button : null;
    }
}
