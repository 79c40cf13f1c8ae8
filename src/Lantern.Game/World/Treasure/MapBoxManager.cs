using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>A treasure box of the player, and when it can be claimed.</summary>
public sealed record OwnBox(MapCompleteBoxValue Box, Deadline ClaimableAt);

/// <summary>The remaining and the maximum number of robberies, and when the next one is added.</summary>
public readonly record struct RobberyTickets(int Left, int Max, Deadline Next);

/// <summary>The treasure boxes on the map: the player's own, which fill up during fights at places with treasure, and those of other players.</summary>
public sealed class MapBoxManager : Singleton<MapBoxManager>, IStartsWithGame
{
    /// <summary>Delay before the rewards are shown, so that the player first sees the result of the fight.</summary>
    const float SecondsAfterFight = 2.2f;

    /// <summary>The boxes at all places, for the world map.</summary>
    public readonly Watched<MapBoxInfo?> allBoxes = RoleInGame.Value<MapBoxInfo?>(null);

    /// <summary>The boxes at the role's place.</summary>
    public readonly Watched<MapBoxDisplayInfo?> boxesHere = RoleInGame.Value<MapBoxDisplayInfo?>(null);

    public readonly WatchedList<OwnBox> own = RoleInGame.List<OwnBox>();

    public readonly PagedList<MapCompleteBoxList> boxesOfOthers = new(RoleInGame.List<MapCompleteBoxList>());

    public readonly Watched<RobberyTickets> tickets = RoleInGame.Value<RobberyTickets>(default);

    /// <summary>Requests a page of other players' boxes. Pages count from 1. For a number above that of the final page, the final page is requested.</summary>
    public static void RequestPage(int page)
    {
        var paging = GetInstance().boxesOfOthers.paging;
        paging.Value = (Math.Min(page, paging.Value.Last), paging.Value.Last);
        Request(Messages.OtherMapBoxes, paging.Value.Page - 1);
    }

    /// <summary>Requests the number of boxes at the role's place, if it has treasure. Also called after a fight, because the number may have changed.</summary>
    public static void RequestBoxesHere(MapNodeTemplate? place)
    {
        if (place?.challengeValueModify.Value < 0)
            Request(Messages.MapBoxDisplay);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.OwnMapBox, boxes => allBoxes.Value = boxes);
        messages.On(Messages.MapBoxDisplay, boxes => boxesHere.Value = boxes);
        messages.On(Messages.FinishedMapBoxes, OnOwnBoxes);
        messages.On(Messages.OtherMapBoxes, OnOtherBoxes);
        messages.On(Messages.BoxReward, static reward => Later(MapBoxBattleManager.GetInstance().IsRunning ? SecondsAfterFight : 0, () =>
        {
            if (!RoleInGame.GetInstance().IsBackInRoleList)
                View<RobberyRewardsDialog>().Show(reward);
        }));
    }

    /// <summary>Keeps the player's own boxes in order: the longest remaining time first, then from the most common to the rarest.</summary>
    void OnOwnBoxes(MapCompleteBoxList list) => own.Reset(list.MapCompleteBoxValues
        .OrderByDescending(static box => Math.Max(0, box.CloseLeftDuring)).ThenBy(static box => box.Rarity).ThenBy(static box => box.BoxId)
        .Select(static box => new OwnBox(box, Deadline.In(box.CloseLeftDuring))));

    void OnOtherBoxes(MapRoleCompleteBoxList page)
    {
        tickets.Value = new(page.Tickets, page.MaxTickets, Deadline.In(page.RecoverDuring));
        boxesOfOthers.Reset(page.MapCompleteBoxLists, page.PageIndex + 1, page.MaxPageIndex + 1);
    }
}
