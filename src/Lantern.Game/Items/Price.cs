namespace Lantern.Game.Items;

/// <summary>A price in money. Its text shows whether the role can pay it.</summary>
public readonly record struct Price(ObtainType Money, long Cost)
{
    const string Short = "f33";

    public long Held { get; } = RoleInventoryManager.GetInstance().GetMoney(Money);
    public bool CanPay => Held >= Cost;

    string Color => Money switch { ObtainType.SpriteStone => "59C134", ObtainType.Gem => "849BE4", _ => "3AA4D9" };

    /// <summary>Number of the currency's icon in sprite tags.</summary>
    int Sign => Money switch { ObtainType.SpriteStone => 20, ObtainType.Gem => 23, _ => 54 };

    /// <summary>Returns icon and amount, in red if the role has too little.</summary>
    public override string ToString() => $"<color=#{(CanPay ? Color : Short)}><sprite={Sign}>{Cost:N0}</color>";

    /// <summary>Returns icon and amount, and in brackets how much the role has.</summary>
    public string WithHeld() => $"<color=#{Color}><sprite={Sign}>{Cost:N0}</color>(<color=#{(CanPay ? Color : Short)}>{Held:N0}</color>)";

    /// <summary>Returns a price that can be paid in souls or soul stones. It is in souls, unless the role only has enough soul stones.</summary>
    public static Price Of(long cost)
    {
        var (souls, stones) = (new Price(ObtainType.SoulExp, cost), new Price(ObtainType.SpriteStone, cost));
        return !souls.CanPay && stones.CanPay ? stones : souls;
    }
}
