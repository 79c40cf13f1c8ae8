namespace Lantern.Rules.Data.Words;

/// <summary>A Chinese text that is translated when it is read. For texts in fields and tables; elsewhere use <c>LanguageManager</c>.</summary>
public readonly record struct GlobalString(string originString)
{
    public string Value => DisplayLanguage.GetWord(originString);

    public static implicit operator GlobalString(string originString) => new(originString);

    public override string ToString() => Value;
}
