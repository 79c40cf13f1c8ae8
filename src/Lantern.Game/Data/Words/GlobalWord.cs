namespace Lantern.Game.Data.Words;

/// <summary>A Chinese source text with its translations.</summary>
public sealed class GlobalWord(string keyString, List<KeyValue<LanguageType, string>> values)
{
    public readonly string keyString = keyString;
    public readonly List<KeyValue<LanguageType, string>> values = values;
}
