namespace Lantern.Game.Foundation.Words;

/// <summary>Beside a label: its Chinese text, shown in the display language.</summary>
public sealed class FixedText : Component, ITranslated
{
    string source = "";
    Action<string> show = _ => { };

    public void Set(string source, Action<string> show)
    {
        this.source = source;
        this.show = show;
        Translate();
    }

    public void Translate() => show(LanguageManager.GetInstance().GetWord(source));
}
