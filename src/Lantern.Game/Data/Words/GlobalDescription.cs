/*
 * Pairs a language with the text to show in it.
 */
namespace Lantern.Game.Data.Words;

public sealed class GlobalDescription
{
    public LanguageType languageType;
    public string value = "";
}
