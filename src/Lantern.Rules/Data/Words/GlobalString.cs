namespace Lantern.Rules.Data.Words;

/// <summary>A text kept in Chinese that reads in the display language. For texts in fields and tables; elsewhere ask <c>LanguageManager</c>.</summary>
public readonly record struct GlobalString(string originString)
{
    public string Value => DisplayLanguage.GetWord(originString);

    public static implicit operator GlobalString(string originString) => new(originString);

    public override string ToString() => Value;
}
