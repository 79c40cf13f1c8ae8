using Lantern.Game.Combat;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// The other players who are about in the villages. Each of them tells the server where he stands, and sees where the others do.
/// Where there is something to fight, nobody else is seen.
/// </summary>
public sealed class OtherPlayerManager : Singleton<OtherPlayerManager>, IStartsWithGame
{
    /// <summary>However many the server speaks of.</summary>
    const int MostSeen = 60;

    readonly Dictionary<long, OtherHeroModule> showing = [];
    OtherPlayerData? otherPlayerData;

    /// <summary>By their roles.</summary>
    public IReadOnlyDictionary<long, OtherHeroModule> Showing => showing;

    /// <summary>Nothing before the first list of a role.</summary>
    public OtherPlayerData? GetOtherPlayerData() => otherPlayerData;

    public long GetOtherPlayerDataVersion() => otherPlayerData?.Version ?? 0;

    /// <summary>After arriving somewhere.</summary>
    public void Refresh()
    {
        if (otherPlayerData is not null)
            Refresh(otherPlayerData);
    }

    /// <summary>Who is still there stays, and walks to where he is now.</summary>
    public void Refresh(OtherPlayerData data)
    {
        otherPlayerData = data;
        if (TeamManager.GetInstance().GetRoleMapData() is not { MobDamages.Count: 0 } place || GameUtil.GetInstance().SpecialAction())
        {
            RecycleAll();
            return;
        }
        var present = data.OtherPlayerValues.Where(player => IsSeen(player, place)).Take(MostSeen).ToList();
        foreach (var gone in showing.Keys.Except(present.Select(static player => player.RoleId)).ToArray())
            Recycle(gone);
        foreach (var player in present)
            if (showing.TryGetValue(player.RoleId, out var known))
                known.RefreshData(player);
            else
                showing.Add(player.RoleId, new OtherHeroModule(player));
    }

    public void RecycleAll()
    {
        foreach (var roleId in showing.Keys.ToArray())
            Recycle(roleId);
    }

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.OtherPlayers, Refresh);
        GameManager.GetInstance().SetJob(ClockJob.Position, TellPlace);
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step == RoleStep.Enters)
                return;
            RecycleAll();
            otherPlayerData = null;
        });
    }

    /// <summary>The list may be from the place before this one.</summary>
    static bool IsSeen(OtherPlayerValue player, RoleMapData place) => player.RoleId != SyncUtils.GetInstance().GetRoleId()
        && (player.MapIndex == 0 || player.MapIndex == place.MapIndex) && ScriptObjectManager.GetInstance().GetJobTemplate(player.RoleJobId) is not null;

    void Recycle(long roleId)
    {
        if (showing.Remove(roleId, out var module))
            module.Leave();
    }

    void TellPlace()
    {
        if (PlayerRoleUtil.GetInstance().GetCombat() is not { HasLeft: false } hero)
            return;
        var place = hero.GetPosition();
        Request(Messages.OtherPlayers, new OtherPlayerStatus
        {
            PositionX = place.X, PositionY = place.Y, OtherPlayerDataVersion = GetOtherPlayerDataVersion()
        });
    }
}
