using System.Text;

namespace Lantern.LocalServer.Roads;

/// <summary>How the client writes what it sends, and wants to read what it gets.</summary>
static class Disguise
{
    /// <summary>Exchanges every second byte of the first half with its mirror image, in place. The same again undoes it.</summary>
    public static byte[] Swap(byte[] bytes)
    {
        for (int left = 0, right = bytes.Length - 1; left < right; left += 2, right -= 2)
            (bytes[left], bytes[right]) = (bytes[right], bytes[left]);
        return bytes;
    }

    /// <summary>Base64 with two of its characters repeated in front.</summary>
    public static string Write(string text)
    {
        var base64 = Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
        return $"{base64[base64.Length / 5]}{base64[base64.Length / 7]}{base64}";
    }

    public static string Read(string text)
    {
        try
        {
            return Encoding.UTF8.GetString(Convert.FromBase64String(text.Length < 2 ? "" : text[2..]));
        }
        catch (FormatException error)
        {
            throw new InvalidDataException("No disguised text.", error);
        }
    }
}
