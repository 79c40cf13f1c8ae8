using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.RoleModel;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// The player's party: the server's record of it, and its heroes on the stage. How they come and go there is in
/// TeamManager.Heroes.cs, what a change of place does to them in TeamManager.Travel.cs.
/// </summary>
public sealed partial class TeamManager : Singleton<TeamManager>, IStartsWithGame
{
    readonly List<TeamMember> members = [];
    EncryptionTeamData? _encryptionTeamData;
    event Action? MembersChanged;

    /// <summary>Nothing until the role has entered the game.</summary>
    public EncryptionTeamData? GetTeamData() => _encryptionTeamData;

    /// <summary>In the order of the record, which is that of their places.</summary>
    public ReadOnlyList<TeamMember> Members => new(members);

    /// <summary>Hears that somebody has joined, left, fallen or come back. It is called at once.</summary>
    public void AddTeamRefreshListener(Action listener)
    {
        MembersChanged += listener;
        App.Current.Notify(listener);
    }

    public void RemoveTeamRefreshListener(Action listener) => MembersChanged -= listener;

    /// <summary>The party as the server has it now. An older record changes nothing.</summary>
    public void RefreshTeamState(TeamData teamData)
    {
        if (teamData.Version < _encryptionTeamData?.version)
            return;
        var isKnown = teamData.Version == _encryptionTeamData?.version;
        _encryptionTeamData = Read(teamData);
        if (!isKnown)
            FollowRecord();
    }

    /// <summary>One member has grown, learned or put on something.</summary>
    public void RefreshTeamMemberState(TeamMemberValue teamMemberValue)
    {
        if (_encryptionTeamData is not { } team)
            return;
        var value = EncryptionUtils.GetInstance().EncryptionTeamMemberValue(teamMemberValue);
        var roleId = value.encryptionRoleStateData.id;
        var index = team.teamMemberValues.FindIndex(member => member.encryptionRoleStateData.id == roleId);
        if (index < 0 || Find(roleId) is not { } member)
            return;
        team.teamMemberValues[index] = member.Value = value;
        if (member.Hero?.GetCombat() is not { } hero)
            return;
        // The artifacts give no stats by themselves; what follows counts them in.
        hero.SetCombatArtifactData(value.encryptionRoleArtifactData);
        hero.RefreshRoleState(value.encryptionRoleStateData);
        hero.SetCombatSkillState(value.encryptionRoleSkillData);
        hero.SetCombatEquipmentData(value.encryptionRoleEquipmentData);
        Tell();
    }

    public TeamMember? Find(long roleId)
    {
        foreach (var member in members)
            if (member.RoleId == roleId)
                return member;
        return null;
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.JoinGame, OnJoinGame, turn: 0);
        messages.On(Messages.Team, RefreshTeamState);
        messages.On(Messages.TeamMember, RefreshTeamMemberState);
        messages.On(Messages.MapChange, OnMapChange);
        messages.On(Messages.NextWave, MapNextTurn);
        RoleInGame.GetInstance().AddListener(Follow);
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
    }

    void Follow(RoleStep step)
    {
        if (step != RoleStep.Leaves)
            return;
        ClearTeam();
        members.Clear();
        (_encryptionTeamData, _roleMapData) = (null, null);
    }

    /// <summary>A place whose member is missing stays empty.</summary>
    static EncryptionTeamData Read(TeamData team)
    {
        foreach (var member in team.TeamMemberValues)
        {
            member.StateData ??= new();
            member.SkillData ??= new();
            member.RoleEquipmentData ??= new();
        }
        return EncryptionUtils.GetInstance().EncryptionTeamData(team);
    }

    /// <summary>Who has left goes, who is new comes. The others fight on.</summary>
    void FollowRecord()
    {
        var before = members.ToList();
        members.Clear();
        foreach (var value in _encryptionTeamData!.teamMemberValues)
            if (value.encryptionRoleStateData.id is not 0 and var roleId)
                members.Add(before.Find(member => member.RoleId == roleId) ?? new TeamMember(value));
        foreach (var gone in before.Except(members))
            Remove(gone);
        foreach (var added in members.Except(before).ToList())
            Join(added);
        for (var i = 0; i < members.Count; i++)
            if (members[i].Hero is { } hero)
                hero.TeamIndex = i;
        Tell();
    }

    void Tell() => App.Current.Notify(MembersChanged);
}
