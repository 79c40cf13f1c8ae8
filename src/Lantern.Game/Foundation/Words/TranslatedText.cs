namespace Lantern.Game.Foundation.Words;

/// <summary>Keeps the Chinese source text of the label on the same node, and shows its translation.</summary>
public sealed class TranslatedText : Component, ITranslated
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
