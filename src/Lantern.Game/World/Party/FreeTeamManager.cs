using System.Numerics;
using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.World;

/// <summary>Lets heroes fight on the player's side, whether or not they belong to the party.</summary>
public sealed class FreeTeamManager : Singleton<FreeTeamManager>
{
    /// <summary>Replaces the party on the stage with these heroes and pauses the idle battle. Defeated heroes don't revive.</summary>
    public void LoadTeam(IReadOnlyList<TeamMemberValue> teamMemberValues, Vector2 targetPosition)
    {
        var members = TeamManager.Read(teamMemberValues);
        if (members.Count == 0)
            throw new FormatException("Nobody came to fight.");
        LoadTeam(members, (member, index) => CombatSpawner.GetInstance().SpawnHero(member, TeamManager.PositionOf(targetPosition, index, members.Count)));
    }

    /// <param name="spawn">Spawns a member with the given index in the team. Returns null if that isn't possible.</param>
    public void LoadTeam(IReadOnlyList<EncryptionTeamMemberValue> members, Func<EncryptionTeamMemberValue, int, CombatModule?> spawn)
    {
        TeamManager.GetInstance().ClearTeam();
        View<MapChangingDialog>().Hide();
        SpawnUtil.GetInstance().SetAutoUpload(false);
        SpawnUtil.GetInstance().ClearGroundMob();
        var team = new List<TeamMemberInfo>();
        for (var i = 0; i < members.Count; i++)
        {
            if (spawn(members[i], i) is not { } hero)
                continue;
            hero.TeamIndex = i;
            hero.SetCombatName(members[i].encryptionRoleStateData.name);
            DamageManager.GetInstance().Add(hero);
            team.Add(new TeamMemberInfo(members[i], hero));
        }
        TemporaryTeamManager.GetInstance().RefreshCurrentTeam(team);
    }
}
