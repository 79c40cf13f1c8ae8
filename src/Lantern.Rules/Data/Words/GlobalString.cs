namespace Lantern.Rules.Data.Words;

/// <summary>A Chinese text that is translated when it is read. Suits fields and tables.</summary>
public readonly record struct GlobalString(string originString)
{
    public string Value => DisplayLanguage.GetWord(originString);

    public static implicit operator GlobalString(string originString) => new(originString);

    public override string ToString() => Value;
}
