namespace Lantern.LocalServer.Features;

/// <summary>Remembers in which language each player reads: what is written to him while he is away waits in that one.</summary>
static class Readers
{
    public static void Add(Routes routes) => routes.EverySecond(static session => session.Get<Reader>().Language = session.Language);
}
