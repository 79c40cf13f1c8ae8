using System.Diagnostics.CodeAnalysis;

namespace Lantern.Engine.Device;

/// <summary>Checks web addresses that the program didn't create itself. Only http and https are allowed.</summary>
public static class WebLink
{
    public static bool TryParse(string? address, [NotNullWhen(true)] out Uri? link) =>
        Uri.TryCreate(address, UriKind.Absolute, out link) && (link.Scheme == Uri.UriSchemeHttp || link.Scheme == Uri.UriSchemeHttps);
}
