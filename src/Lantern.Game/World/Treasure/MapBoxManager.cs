using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>One's own box, and when it can be opened.</summary>
public sealed record OwnBox(MapCompleteBoxValue Box, Deadline Opens);

/// <summary>How often one may still rob, and when the next time comes.</summary>
public readonly record struct RobberyTickets(int Left, int Most, Deadline Next);

/// <summary>The boxes that stand where treasure lies: one's own, which fill up while one fights there, and those of others.</summary>
public sealed class MapBoxManager : Singleton<MapBoxManager>, IStartsWithGame
{
    /// <summary>First the player sees that he has won.</summary>
    const float SecondsAfterFight = 2.2f;

    /// <summary>In all places, for the world map.</summary>
    public readonly Watched<MapBoxInfo?> everywhere = RoleInGame.Value<MapBoxInfo?>(null);

    /// <summary>Where the role is.</summary>
    public readonly Watched<MapBoxDisplayInfo?> here = RoleInGame.Value<MapBoxDisplayInfo?>(null);

    public readonly WatchedList<OwnBox> own = RoleInGame.List<OwnBox>();

    public readonly PagedList<MapCompleteBoxList> others = new(RoleInGame.List<MapCompleteBoxList>());

    public readonly Watched<RobberyTickets> tickets = RoleInGame.Value<RobberyTickets>(default);

    /// <summary>The first page has number 1. The number changes at once; behind the last that is known the server is asked for that one again.</summary>
    public static void Turn(int page)
    {
        var place = GetInstance().others.place;
        place.Value = (Math.Min(page, place.Value.Last), place.Value.Last);
        Request(Messages.OtherMapBoxes, place.Value.Page - 1);
    }

    /// <summary>On each arrival. Also who only comes back from a fight may find fewer than he has left.</summary>
    public static void AskForHere(MapNodeTemplate? place)
    {
        if (place?.challengeValueModify.Value < 0)
            Request(Messages.MapBoxDisplay);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.OwnMapBox, boxes => everywhere.Value = boxes);
        messages.On(Messages.MapBoxDisplay, boxes => here.Value = boxes);
        messages.On(Messages.FinishedMapBoxes, ReadOwn);
        messages.On(Messages.OtherMapBoxes, ReadOthers);
        messages.On(Messages.BoxReward, static reward => Later(MapBoxBattleManager.GetInstance().IsRunning ? SecondsAfterFight : 0, () =>
        {
            if (!RoleInGame.GetInstance().HasLeft)
                View<RobberyRewardsDialog>().Show(reward);
        }));
    }

    /// <summary>Those with the longest wait first, then from the plainest to the rarest.</summary>
    void ReadOwn(MapCompleteBoxList list) => own.Reset(list.MapCompleteBoxValues
        .OrderByDescending(static box => Math.Max(0, box.CloseLeftDuring)).ThenBy(static box => box.Rarity).ThenBy(static box => box.BoxId)
        .Select(static box => new OwnBox(box, Deadline.In(box.CloseLeftDuring))));

    void ReadOthers(MapRoleCompleteBoxList page)
    {
        tickets.Value = new(page.Tickets, page.MaxTickets, Deadline.In(page.RecoverDuring));
        others.Reset(page.MapCompleteBoxLists, page.PageIndex + 1, page.MaxPageIndex + 1);
    }
}
