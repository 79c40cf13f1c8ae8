using System.Diagnostics.CodeAnalysis;

namespace Lantern.Engine.Device;

/// <summary>Addresses that come from outside: only web pages may be opened.</summary>
public static class WebLink
{
    public static bool TryParse(string? address, [NotNullWhen(true)] out Uri? link) =>
        Uri.TryCreate(address, UriKind.Absolute, out link) && (link.Scheme == Uri.UriSchemeHttp || link.Scheme == Uri.UriSchemeHttps);
}
