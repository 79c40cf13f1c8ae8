namespace Lantern.LocalServer.Features;

/// <summary>The market. Nobody has put anything up for sale yet.</summary>
static class Exchange
{
    /// <summary>The question comes back as it was, with the number on sale in each entry.</summary>
    public static void Add(Routes routes) => routes.On(Messages.ProductNumbers, static (_, question) => question);
}
