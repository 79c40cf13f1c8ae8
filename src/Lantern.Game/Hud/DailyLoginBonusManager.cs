using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Hud;

/// <summary>A day of the calendar. Its number counts from 1.</summary>
public sealed record BonusDay(int Number, ItemTemplate? Gift, int GiftCount, DailyBonusStatus Status);

/// <summary>Keeps the calendar of sign-in gifts. The server decides which day can be claimed.</summary>
public sealed class DailyLoginBonusManager : Singleton<DailyLoginBonusManager>, IStartsWithGame
{
    public readonly WatchedList<BonusDay> days = RoleInGame.List<BonusDay>();

    /// <summary>Whether a gift can be claimed.</summary>
    public readonly Watched<bool> hasGift = new(false);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.DailyBonus, calendar => days.Reset(calendar.DailyLoginBonusValues.Select(Read)));
        messages.On(Messages.DailyBonusCount, count => hasGift.Value = count.Value > 0);
    }

    static BonusDay Read(DailyLoginBonusValue day, int index) => new(
        index + 1, DataTemplate.Shipped.FindItem(day.ItemIndex, day.ItemType), day.ItemNumber,
        Enum.IsDefined((DailyBonusStatus)day.Status) ? (DailyBonusStatus)day.Status : DailyBonusStatus.Upcoming);
}
