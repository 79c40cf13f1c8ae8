using System.Numerics;
using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.World;

/// <summary>Lets any heroes fight on the player's side, whether they are of the party or not.</summary>
public sealed class FreeTeamManager : Singleton<FreeTeamManager>
{
    /// <summary>They take the stage from the idle adventure. Who falls stays down.</summary>
    public void LoadTeam(IReadOnlyList<TeamMemberValue> teamMemberValues, Vector2 targetPosition)
    {
        TeamManager.GetInstance().ClearTeam();
        View<MapChangingDialog>().Hide();
        SpawnUtil.GetInstance().SetAutoUpload(false);
        SpawnUtil.GetInstance().ClearGroundMob();
        var team = new List<TeamMemberInfo>();
        for (var i = 0; i < teamMemberValues.Count; i++)
        {
            var member = EncryptionUtils.GetInstance().EncryptionTeamMemberValue(teamMemberValues[i]);
            if (CombatSpawner.GetInstance().SpawnHero(member, TeamManager.PlaceOf(targetPosition, i, teamMemberValues.Count)) is not { } hero)
                continue;
            hero.TeamIndex = i;
            hero.SetCombatName(member.encryptionRoleStateData.name);
            DamageManager.GetInstance().Add(hero);
            team.Add(new TeamMemberInfo(member, hero));
        }
        TemporaryTeamManager.GetInstance().RefreshCurrentTeam(team);
    }
}
