using System.Text;

namespace Lantern.Protocol;

/// <summary>Disguises the JSON in HTTP requests and replies: Base64, with two of its characters repeated in front.</summary>
public static class TextDisguise
{
    public static string Encode(string text)
    {
        var base64 = Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
        return base64.Length == 0 ? "" : $"{base64[base64.Length / 5]}{base64[base64.Length / 7]}{base64}";
    }

    /// <summary>Returns the original text, or an empty string if the text isn't disguised.</summary>
    public static string Decode(string text)
    {
        try
        {
            return text.Length < 2 ? "" : Encoding.UTF8.GetString(Convert.FromBase64String(text[2..]));
        }
        catch (FormatException)
        {
            return "";
        }
    }
}
