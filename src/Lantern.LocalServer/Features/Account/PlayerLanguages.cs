namespace Lantern.LocalServer.Features;

/// <summary>Remembers each player's language, so that texts written while the player is offline are in that language.</summary>
static class PlayerLanguages
{
    public static void Add(Routes routes) => routes.EverySecond(static session => session.Get<Reader>().Language = session.Language);
}
