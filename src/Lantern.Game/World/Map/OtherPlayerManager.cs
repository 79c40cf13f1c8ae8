using Lantern.Game.Combat;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// Shows the other players in a village and reports the position of the player's own hero. No other players are shown in places with
/// monsters.
/// </summary>
public sealed class OtherPlayerManager : Singleton<OtherPlayerManager>, IStartsWithGame
{
    /// <summary>Maximum number of players shown, however many the server lists.</summary>
    const int MaxPlayers = 60;

    readonly Dictionary<long, OtherHeroModule> shownPlayers = [];
    OtherPlayerData? otherPlayerData;

    /// <summary>The players shown, by role id.</summary>
    public IReadOnlyDictionary<long, OtherHeroModule> ShownPlayers => shownPlayers;

    /// <summary>Returns the newest list from the server, or null if the role hasn't received one yet.</summary>
    public OtherPlayerData? GetOtherPlayerData() => otherPlayerData;

    public long GetOtherPlayerDataVersion() => otherPlayerData?.Version ?? 0;

    /// <summary>Applies the newest list again, after the role has arrived at a place.</summary>
    public void Refresh()
    {
        if (otherPlayerData is not null)
            Refresh(otherPlayerData);
    }

    /// <summary>Applies a new list. Players who are still in the place walk to their new position.</summary>
    public void Refresh(OtherPlayerData data)
    {
        otherPlayerData = data;
        if (TeamManager.GetInstance().GetRoleMapData() is not { MobDamages.Count: 0 } map || GameUtil.GetInstance().SpecialAction())
        {
            RecycleAll();
            return;
        }
        // The list may already be that of the next place. It is applied on arrival, behind the curtain.
        if (TeamManager.GetInstance().IsDeparting)
            return;
        var present = data.OtherPlayerValues.Where(player => IsVisible(player, map)).Take(MaxPlayers).ToList();
        foreach (var roleId in shownPlayers.Keys.Except(present.Select(static player => player.RoleId)).ToArray())
            Recycle(roleId);
        foreach (var player in present)
            if (shownPlayers.TryGetValue(player.RoleId, out var shown))
                shown.RefreshData(player);
            else
                shownPlayers.Add(player.RoleId, new OtherHeroModule(player));
    }

    public void RecycleAll()
    {
        foreach (var roleId in shownPlayers.Keys.ToArray())
            Recycle(roleId);
    }

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.OtherPlayers, Refresh);
        GameManager.GetInstance().SetJob(ClockJob.ReportPosition, ReportPosition);
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step == RoleEvent.Enters)
                return;
            RecycleAll();
            otherPlayerData = null;
        });
    }

    /// <summary>Returns whether to show a player. The list may still be that of the previous place.</summary>
    static bool IsVisible(OtherPlayerValue player, RoleMapData map) => player.RoleId != SyncUtils.GetInstance().GetRoleId()
        && (player.MapIndex == 0 || player.MapIndex == map.MapIndex) && ScriptObjectManager.GetInstance().GetJobTemplate(player.RoleJobId) is not null;

    void Recycle(long roleId)
    {
        if (shownPlayers.Remove(roleId, out var module))
            module.Remove();
    }

    void ReportPosition()
    {
        if (PlayerRoleUtil.GetInstance().GetCombat() is not { HasLeft: false } hero)
            return;
        var position = hero.GetPosition();
        Request(Messages.OtherPlayers, new OtherPlayerStatus
        {
            PositionX = position.X, PositionY = position.Y, OtherPlayerDataVersion = GetOtherPlayerDataVersion()
        });
    }
}
