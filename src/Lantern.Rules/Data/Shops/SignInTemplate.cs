using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Shops;

/// <summary>A calendar of gifts, one for each day on which somebody signs in.</summary>
public sealed class SignInTemplate : DataAsset
{
    [Short("day")] public List<KeyValue<ItemTemplate, IntValue>> days = [];
}

/// <summary>What a code from an announcement brings, once an account.</summary>
public sealed class GiftCodeTemplate : DataAsset
{
    public string code = "";
    [Short("gift")] public List<KeyValue<ItemTemplate, IntValue>> gifts = [];
}

/// <summary>What the server has to say to everybody who comes. The last entry counts.</summary>
public sealed class AnnouncementTemplate : DataAsset
{
    [Shown] public string title = "";
    [Shown] public string text = "";
}
