using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Role;

/// <summary>
/// Holds the buffs that the server gives outside of fights, to everyone or to the player's role. They affect the heroes on the player's side, and their
/// time runs by the device clock, not by the clock of the fight.
/// </summary>
public sealed class ServerBuffManager : Singleton<ServerBuffManager>, IStartsWithGame
{
    /// <summary>All buffs. The buffs for everyone come first, then those for the player's role.</summary>
    public readonly Watched<List<CombatBuffData>> serverCombatBuffData = new([]);

    BuffData globalBuffs = new();
    BuffData roleBuffs = new();

    /// <summary>Requests the buffs for everyone and those for the role. The server may not answer if the client has the latest version.</summary>
    public void CheckBuff()
    {
        SyncUtils.GetInstance().BaseRequest(new Int64Data { Value = globalBuffs.Version }, Messages.GlobalBuffs);
        SyncUtils.GetInstance().BaseRequest(new Int64Data { Value = roleBuffs.Version }, Messages.RoleBuffs);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.GlobalBuffs, data => Refresh(data, roleBuffs));
        messages.On(Messages.RoleBuffs, data => Refresh(globalBuffs, data));
        GameManager.GetInstance().SetJob(ClockJob.RefreshBuffs, () =>
        {
            CheckBuff();
            // Heroes that have entered the fight since the buffs changed don't have them yet.
            CombatLogic.GetInstance().RefreshOuterBuffs(CombatTag.PlayerHero);
        });
        CombatLogic.GetInstance().AddOuterBuffs(CombatTag.PlayerHero, () => serverCombatBuffData.Value);
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step == RoleEvent.Changes)
                Refresh(globalBuffs, new());
        });
    }

    void Refresh(BuffData forAll, BuffData forRole)
    {
        (globalBuffs, roleBuffs) = (forAll, forRole);
        serverCombatBuffData.Value.Clear();
        Add(globalBuffs, FindOwnHero());
        Add(roleBuffs, null);
        serverCombatBuffData.NotifyChanged();
        CombatLogic.GetInstance().RefreshOuterBuffs(CombatTag.PlayerHero);
    }

    /// <summary>Adds buffs to the list, each with a single stack.</summary>
    void Add(BuffData data, CombatMod? creator)
    {
        foreach (var value in data.BuffValues)
            if (CombatBuffData.Of(value, 1, creator) is { } buff)
                serverCombatBuffData.Value.Add(buff);
    }

    static CombatMod? FindOwnHero()
    {
        foreach (var hero in CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero))
            if (hero.GetCombatModule().GetCombatRoleId() == SyncUtils.GetInstance().GetRoleId())
                return hero;
        return null;
    }
}
