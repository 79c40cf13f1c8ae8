namespace Lantern.Game.Items;

/// <summary>What something costs in money, as a text that says at a glance whether the role has it.</summary>
public readonly record struct Price(ObtainType Money, long Cost)
{
    const string Short = "f33";

    public long Held { get; } = RoleInventoryManager.GetInstance().GetMoney(Money);
    public bool IsCovered => Held >= Cost;

    string Color => Money switch { ObtainType.SpriteStone => "59C134", ObtainType.Gem => "849BE4", _ => "3AA4D9" };
    int Sign => Money switch { ObtainType.SpriteStone => 20, ObtainType.Gem => 23, _ => 54 };

    /// <summary>The sign and the number, in red when there is too little.</summary>
    public override string ToString() => $"<color=#{(IsCovered ? Color : Short)}><sprite={Sign}>{Cost:N0}</color>";

    /// <summary>With what the role has.</summary>
    public string WithHeld() => $"<color=#{Color}><sprite={Sign}>{Cost:N0}</color>(<color=#{(IsCovered ? Color : Short)}>{Held:N0}</color>)";

    /// <summary>What can be paid in souls or in as many soul stones: in souls when there are enough or of both too few.</summary>
    public static Price Of(long cost)
    {
        var (souls, stones) = (new Price(ObtainType.SoulExp, cost), new Price(ObtainType.SpriteStone, cost));
        return !souls.IsCovered && stones.IsCovered ? stones : souls;
    }
}
