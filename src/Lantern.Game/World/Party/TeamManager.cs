using Lantern.Game.Combat;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// The player's party: the server's record of it and its heroes on the stage. TeamManager.Heroes.cs spawns and revives the heroes,
/// TeamManager.Travel.cs handles travel, TeamManager.Invitations.cs invitations and recruitment.
/// </summary>
public sealed partial class TeamManager : Singleton<TeamManager>, IStartsWithGame
{
    /// <summary>The members in the order of the party. The entry of a member, with its hero on the stage, stays the same until the member leaves.</summary>
    public readonly WatchedList<TeamMemberInfo> members = new([]);

    /// <summary>The status of each member by role id; for the values see <see cref="MemberStatus"/>.</summary>
    readonly Dictionary<long, long> teamMemberStatus = [];
    EncryptionTeamData? encryptionTeamData;

    /// <summary>Whether <see cref="encryptionTeamData"/> contains the full data of all members.</summary>
    bool isRecordComplete;

    /// <summary>Returns the server's record of the party, or null until the role has entered the game.</summary>
    public EncryptionTeamData? GetTeamData() => encryptionTeamData;

    /// <summary>The number of members in the server's record. During the fight of a temporary team, <see cref="members"/> can be outdated.</summary>
    public int MemberCount => encryptionTeamData?.teamMemberValues.Count(static value => value.encryptionRoleStateData.id != 0) ?? 0;

    public TeamMemberInfo? Find(long roleId)
    {
        foreach (var member in members)
            if (member.RoleId == roleId)
                return member;
        return null;
    }

    /// <summary>Returns the data of the player's own hero, or null before the role has entered the game.</summary>
    public EncryptionTeamMemberValue? GetMineEncryptionTeamMemberValue() => Find(SyncUtils.GetInstance().GetRoleId())?.encryptionTeamMemberValue;

    /// <summary>Returns the status of a member, see <see cref="MemberStatus"/>. 0 (offline) if the server hasn't sent any.</summary>
    public long GetTargetTeamMemberStatus(long roleId) => teamMemberStatus.GetValueOrDefault(roleId);

    /// <summary>
    /// Applies the server's record of the party. Older records are ignored. An incomplete one never replaces a complete one;
    /// <see cref="CheckTeamData"/> then requests the party again.
    /// </summary>
    public void RefreshTeamState(TeamData teamData)
    {
        if (teamData.Version < encryptionTeamData?.version)
            return;
        var isComplete = teamData.TeamMemberValues.All(IsComplete);
        if (encryptionTeamData is not null && isRecordComplete && !isComplete)
        {
            LogUtil.E($"The party came incomplete: version {teamData.Version}");
            return;
        }
        isRecordComplete = isComplete;
        var isSameVersion = teamData.Version == encryptionTeamData?.version;
        encryptionTeamData = Read(teamData);
        // While a temporary team fights, the party isn't on the stage. Its members are read again when it returns.
        if (!isSameVersion && !TemporaryTeamManager.GetInstance().Check())
            ApplyRecord();
    }

    /// <summary>Applies the new data of one member, such as another place, level, skill or piece of equipment. A defeated hero stays defeated.</summary>
    public void RefreshTeamMemberState(TeamMemberValue teamMemberValue)
    {
        var value = Read(teamMemberValue);
        var roleId = value.encryptionRoleStateData.id;
        if (IndexOf(roleId) is var index && index < 0)
            return;
        encryptionTeamData!.teamMemberValues[index] = value;
        // A member who joined during the fight of a temporary team isn't listed yet. It is added when the party returns.
        if (Find(roleId) is not { } member)
            return;
        ApplyData(member, value);
        members.NotifyChanged(member);
    }

    /// <summary>Converts the data of a member. Removes empty equipment slots, which some servers send.</summary>
    public static EncryptionTeamMemberValue Read(TeamMemberValue member)
    {
        RemoveEmptySlots(member);
        return EncryptionUtils.GetInstance().EncryptionTeamMemberValue(member);
    }

    /// <summary>Converts the members of a team. Empty messages stand for free slots and are left out.</summary>
    public static List<EncryptionTeamMemberValue> Read(IEnumerable<TeamMemberValue> team) => [.. team.Where(static member => !IsEmpty(member)).Select(Read)];

    /// <summary>Applies pairs of role id and status. Members that aren't listed keep their status.</summary>
    public void RefreshTeamMemberStatus(Int64Array2Data data)
    {
        for (var i = 0; i + 1 < data.Values.Count; i += 2)
        {
            var (roleId, status) = (data.Values[i], data.Values[i + 1]);
            if (GetTargetTeamMemberStatus(roleId) == status)
                continue;
            teamMemberStatus[roleId] = status;
            if (Find(roleId) is { } member)
                members.NotifyChanged(member);
        }
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.JoinGame, OnJoinGame, order: 0);
        messages.On(Messages.Team, RefreshTeamState);
        messages.On(Messages.TeamMember, RefreshTeamMemberState);
        messages.On(Messages.TeamMemberStatus, RefreshTeamMemberStatus);
        messages.On(Messages.TeamMemberCard, static card => View<TeamMemberInfoDialog>().Show(Read(card)));
        messages.On(Messages.TeamInvitation, static invitation =>
            QuietNews.GetInstance().ShowInvitation(invitation.InviteRoleId, "three-friends", $"{Tags.Escape(invitation.InviteRoleName)} 邀请你加入队伍",
                "加入", static () => Request(Messages.TeamAcceptance)));
        messages.On(Messages.TeamRecruits, board => recruits.Reset(board.TeamRecruitValues));
        messages.On(Messages.TeamRecruiting, posts => recruiting.Value = posts.Value > 0);
        messages.On(Messages.MapChange, OnMapChange);
        messages.On(Messages.NextWave, MapNextTurn);
        RoleInGame.GetInstance().AddListener(OnRoleEvent);
        SkinManager.GetInstance().AddChangeSkinListener(OnSkinChanged);
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
        GameManager.GetInstance().SetJob(ClockJob.CheckParty, CheckTeamData);
    }

    /// <summary>Clears the party when the role leaves, and again before another one enters: the server may still have sent party data in between.</summary>
    void OnRoleEvent(RoleEvent roleEvent)
    {
        if (roleEvent == RoleEvent.Enters)
            return;
        ClearTeam();
        TemporaryTeamManager.GetInstance().Clear();
        View<MapChangingDialog>().Hide();
        (encryptionTeamData, roleMapData, nextRoleMapData) = (null, null, null);
        members.Reset([]);
    }

    /// <summary>Sends the version of the known party, so that the server repeats a missed change. Runs at regular intervals.</summary>
    void CheckTeamData()
    {
        if (encryptionTeamData is not null)
            Request(Messages.TeamVersion, encryptionTeamData.version);
        // The server ends the recruitment when the party is full or after some time.
        if (recruiting.Value)
            Request(Messages.TeamRecruiting);
    }

    /// <summary>Reloads the stage if the skin of a member has changed. Skins can also change in the hero selection, where there is no stage.</summary>
    void OnSkinChanged(IntArrayData change)
    {
        if (Find(change.Int64Values[0]) is not null)
            RefreshScene();
    }

    /// <summary>
    /// Applies new data to a member and its hero. Skills and equipment are only set if they have changed, because new skills restart
    /// their cooldowns.
    /// </summary>
    void ApplyData(TeamMemberInfo member, EncryptionTeamMemberValue newData)
    {
        var oldData = member.encryptionTeamMemberValue.origin;
        member.encryptionTeamMemberValue = newData;
        // The bag shows the stats of the player's own hero, also while it is defeated.
        var isOwnRevivalDue = member.RebornAt > 0 && member.RoleId == SyncUtils.GetInstance().GetRoleId();
        if ((isOwnRevivalDue ? PlayerRoleUtil.GetInstance().GetCombat() : member.combatModule?.GetCombat()) is not { } fighter)
            return;
        // Setting artifacts doesn't update the stats. The next call does.
        fighter.SetCombatArtifactData(newData.encryptionRoleArtifactData);
        fighter.RefreshRoleState(newData.encryptionRoleStateData);
        if (!newData.origin.SkillData.Equals(oldData.SkillData))
            fighter.SetCombatSkillState(newData.encryptionRoleSkillData);
        if (!newData.origin.RoleEquipmentData.Equals(oldData.RoleEquipmentData))
            fighter.SetCombatEquipmentData(newData.encryptionRoleEquipmentData);
        if (member.combatModule is not { } hero)
            return;
        ShowOrHide(member, hero);
        if (newData.encryptionRoleStateData.level > oldData.StateData.Level)
            ShowLevelUp(hero);
    }

    static bool IsComplete(TeamMemberValue member) =>
        member is { StateData: not null, SkillData: not null, RoleEquipmentData: not null } || IsEmpty(member);

    static bool IsEmpty(TeamMemberValue member) => member.CalculateSize() == 0;

    static void RemoveEmptySlots(TeamMemberValue member)
    {
        if (member.RoleEquipmentData?.EquipmentValue is not { } slots)
            return;
        for (var i = slots.Count - 1; i >= 0; i--)
            if (slots[i].EquipmentData is null)
                slots.RemoveAt(i);
    }

    /// <summary>Converts the record of the party. Missing data is replaced by empty data, so a free slot has the role id 0.</summary>
    static EncryptionTeamData Read(TeamData team)
    {
        foreach (var member in team.TeamMemberValues)
        {
            member.StateData ??= new();
            member.SkillData ??= new();
            member.RoleEquipmentData ??= new();
            RemoveEmptySlots(member);
        }
        return EncryptionUtils.GetInstance().EncryptionTeamData(team);
    }

    /// <summary>
    /// Removes the heroes of members who left, even defeated ones, and spawns those of new members. The remaining members keep
    /// fighting or wait to revive.
    /// </summary>
    void ApplyRecord()
    {
        TeamMemberInfo[] oldMembers = [.. members];
        var newMembers = ReadMembers();
        members.Reset(newMembers);
        foreach (var removed in oldMembers.Except(newMembers))
            Remove(removed);
        foreach (var added in newMembers.Except(oldMembers))
        {
            SpawnNewMember(added);
            QuietNews.GetInstance().RemoveInvitation(added.RoleId);
        }
        foreach (var member in newMembers)
            if (member.combatModule is { } hero)
                hero.TeamIndex = IndexOf(member);
        NotifyAllChanged();
    }

    /// <summary>Returns the members in the server's record, with their current data. Known members keep their entries.</summary>
    List<TeamMemberInfo> ReadMembers()
    {
        var result = new List<TeamMemberInfo>();
        foreach (var value in (encryptionTeamData?.teamMemberValues ?? []).DistinctBy(static value => value.encryptionRoleStateData.id))
        {
            if (value.encryptionRoleStateData.id == 0)
                continue;
            var member = Find(value.encryptionRoleStateData.id) ?? new TeamMemberInfo(value);
            ApplyData(member, value);
            result.Add(member);
        }
        return result;
    }

    /// <summary>Returns the index of a member in the server's record, which may contain free slots.</summary>
    int IndexOf(TeamMemberInfo member) => IndexOf(member.RoleId);

    int IndexOf(long roleId) => encryptionTeamData?.teamMemberValues.FindIndex(value => value.encryptionRoleStateData.id == roleId) ?? -1;

    void NotifyAllChanged()
    {
        foreach (var member in members)
            members.NotifyChanged(member);
    }
}
