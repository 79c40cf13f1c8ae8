namespace Lantern.Game.Items;

/// <summary>A price in money. Its text shows whether the role can pay it.</summary>
public readonly record struct Price(ObtainType Money, long Amount)
{
    const string TooLowColor = "f33";

    public long Owned { get; } = RoleInventoryManager.GetInstance().GetMoney(Money);
    public bool CanPay => Owned >= Amount;

    string Color => Money switch { ObtainType.SpriteStone => "59C134", ObtainType.Gem => "849BE4", _ => "3AA4D9" };

    string OwnedInBrackets => $"(<color=#{(CanPay ? Color : TooLowColor)}>{Owned:N0}</color>)";

    /// <summary>Number of the currency's icon in sprite tags.</summary>
    int IconNumber => Money switch { ObtainType.SpriteStone => 20, ObtainType.Gem => 23, _ => 54 };

    /// <summary>Returns icon and amount, in red if the role has too little.</summary>
    public override string ToString() => $"<color=#{(CanPay ? Color : TooLowColor)}><sprite={IconNumber}>{Amount:N0}</color>";

    /// <summary>Returns the price for a question: the word for it, the amount and the icon.</summary>
    public string InQuestion() => $"<color=#{(CanPay ? Color : TooLowColor)}>{Word("价格")}{Colon}{Amount:N0}<sprite={IconNumber}></color>";

    /// <summary>Returns the icon, the word for a cost and the amount, in red if the role has too little, and in brackets how much it has.</summary>
    public string AsCost() =>
        $"<color=#{(CanPay ? Color : TooLowColor)}><sprite={IconNumber}>{Word("消耗")}{Colon}{Amount:N0}</color>({Owned:N0})";

    /// <summary>Returns icon and amount, and in brackets how much the role has.</summary>
    /// <param name="name">Chinese source text to show in front of the icon.</param>
    public string WithOwned(string name = "")
    {
        var named = name == "" ? "" : $"{Word(name)}{Colon}";
        return $"<color=#{Color}>{named}<sprite={IconNumber}>{Amount:N0}</color>{OwnedInBrackets}";
    }

    /// <summary>Like <see cref="WithOwned"/>, but only the owned amount has a colour.</summary>
    public string PlainWithOwned() => $"<sprite={IconNumber}>{Amount:N0}{OwnedInBrackets}";

    /// <summary>
    /// Returns the price of something that costs either souls or soul stones. It is in soul stones only if the role has enough of them, but too few souls.
    /// </summary>
    public static Price Of(long cost)
    {
        var (souls, stones) = (new Price(ObtainType.SoulExp, cost), new Price(ObtainType.SpriteStone, cost));
        return !souls.CanPay && stones.CanPay ? stones : souls;
    }
}
