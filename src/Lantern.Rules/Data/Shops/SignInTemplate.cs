using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Shops;

/// <summary>Gifts for signing in. Each day on which a player signs in gives the next one.</summary>
public sealed class SignInTemplate : DataAsset
{
    [Short("day")] public List<KeyValue<ItemTemplate, IntValue>> days = [];
}

/// <summary>A gift code and the items it gives. Each account can use it once.</summary>
public sealed class GiftCodeTemplate : DataAsset
{
    public string code = "";
    [Short("gift")] public List<KeyValue<ItemTemplate, IntValue>> gifts = [];
}

/// <summary>An announcement for everybody who opens the title screen. Only the last entry of the file is shown.</summary>
public sealed class AnnouncementTemplate : DataAsset
{
    [Shown] public string title = "";
    [Shown] public string text = "";
}
