namespace Lantern.Game.Look;

/// <summary>The currencies, as icons and as the pictures that texts name by number.</summary>
public static class TextIcons
{
    public const string SoulStone = "emerald", Gem = "gems", Soul = "spark-spirit";

    public static void Register()
    {
        TextSprites.Current.Set(20, Icons.Get(SoulStone), Theme.Jade);
        TextSprites.Current.Set(23, Icons.Get(Gem), Theme.Gem);
        TextSprites.Current.Set(51, Icons.Get("medal-skull"), Theme.MutedPaper);
        TextSprites.Current.Set(54, Icons.Get(Soul), Theme.Azure);
    }
}
