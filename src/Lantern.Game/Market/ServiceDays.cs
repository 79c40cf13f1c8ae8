using Lantern.Game.Items;

namespace Lantern.Game.Market;

/// <summary>Creates the display of how many days of a VIP service are left. A tap shows the item that starts the service.</summary>
public static class ServiceDays
{
    public static Button Of(int service, SuppliesSpecialEffect effect)
    {
        var left = VipManager.GetInstance().Watch(service);
        return Pressable(Row(Icon("calendar", 32), Text("", 28, Theme.Gold).Bold().Shows(left, static days => $"{days}"))
            .Spacing(Theme.SmallGap).Height(56), () => ShowItem(effect));
    }

    static void ShowItem(SuppliesSpecialEffect effect) => ItemUtil.GetInstance().ShowItemTemplate(
        ScriptObjectManager.GetInstance().dataTemplate.itemTemplates.First(item => item.suppliesDetail.specialEffects.Contains(effect)));
}
