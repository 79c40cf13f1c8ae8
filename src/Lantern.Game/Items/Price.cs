namespace Lantern.Game.Items;

/// <summary>A price in money. Its text shows whether the role can pay it.</summary>
public readonly record struct Price(ObtainType Money, long Amount)
{
    public long Owned { get; } = RoleInventoryManager.GetInstance().GetMoney(Money);
    public bool CanPay => Owned >= Amount;

    /// <summary>Colour of the money, for colour tags.</summary>
    string MoneyColor => Money switch { ObtainType.SpriteStone => "59C134", ObtainType.Gem => "849BE4", _ => "3AA4D9" };

    /// <summary>Colour of the money, or red if the role has too little. For colour tags.</summary>
    public string Color => CanPay ? MoneyColor : "f33";

    /// <summary>Tag that shows the icon of the money.</summary>
    public string Icon => Money switch { ObtainType.SpriteStone => "<sprite=20>", ObtainType.Gem => "<sprite=23>", _ => "<sprite=54>" };

    /// <summary>Returns icon and amount, in red if the role has too little.</summary>
    public override string ToString() => $"<color=#{Color}>{Icon}{Amount:N0}</color>";

    /// <summary>Returns icon and amount, after an optional text, and in brackets how much the role has.</summary>
    public string WithOwned(string label = "") => $"<color=#{MoneyColor}>{label}{Icon}{Amount:N0}</color>(<color=#{Color}>{Owned:N0}</color>)";

    /// <summary>
    /// Returns the price of something that costs either souls or soul stones. It is in soul stones only if the role has enough of them, but too few souls.
    /// </summary>
    public static Price Of(long cost)
    {
        var (souls, stones) = (new Price(ObtainType.SoulExp, cost), new Price(ObtainType.SpriteStone, cost));
        return !souls.CanPay && stones.CanPay ? stones : souls;
    }
}
