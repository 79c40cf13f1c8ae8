namespace Lantern.Game.Look;

/// <summary>The icons of the currencies. Also registers the numbered pictures that texts can contain, including the emoji.</summary>
public static class TextIcons
{
    public const string SoulStone = "emerald", Gem = "gems", Soul = "spark-spirit";

    /// <summary>Returns the icon, colour and name of a currency or of experience; an empty icon for anything else.</summary>
    public static (string Icon, Color Color, string Name) Of(ObtainType currency) => currency switch
    {
        ObtainType.Exp => ("upgrade", Color.FromHex("#32A66C"), "经验"),
        ObtainType.SpriteStone => (SoulStone, Theme.Jade, "魂石"),
        ObtainType.Gem => (Gem, Theme.Gem, "宝石"),
        ObtainType.GuildExp => ("flying-flag", Theme.Amber, "公会经验"),
        ObtainType.SoulExp => (Soul, Theme.Soul, "魂"),
        _ => ("", Theme.Paper, ""),
    };

    /// <summary>Registers the pictures under the numbers that texts use for them, as in &lt;sprite=20&gt;.</summary>
    public static void Register()
    {
        TextSprites.Current.Set(20, Icons.Get(SoulStone), Theme.Jade);
        TextSprites.Current.Set(23, Icons.Get(Gem), Theme.Gem);
        TextSprites.Current.Set(51, Icons.Get("medal-skull"), Theme.MutedPaper);
        TextSprites.Current.Set(52, Icons.Get("locked-chest"), Theme.Gold);
        TextSprites.Current.Set(53, Icons.Get("crossed-swords"), Theme.Paper);
        TextSprites.Current.Set(54, Icons.Get(Soul), Theme.Soul);
        foreach (var (number, sprite) in Emoji.All)
            TextSprites.Current.Set(number, sprite);
    }
}
