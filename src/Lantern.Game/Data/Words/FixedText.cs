namespace Lantern.Game.Data.Words;

/// <summary>Beside a label: its Chinese text, shown in the display language now and after every change of the language.</summary>
public sealed class FixedText : Component
{
    string source = "";
    Action<string> show = _ => { };

    public void Set(string source, Action<string> show)
    {
        this.source = source;
        this.show = show;
        Refresh();
    }

    internal static void RefreshAll(Node node)
    {
        node.GetComponent<FixedText>()?.Refresh();
        foreach (var child in node.Children)
            RefreshAll(child);
    }

    void Refresh() => show(DisplayLanguage.GetWord(source));
}
