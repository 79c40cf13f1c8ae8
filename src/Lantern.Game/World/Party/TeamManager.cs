using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// The player's party: the server's record of it, and its heroes on the stage. How they come and go there is in
/// TeamManager.Heroes.cs, what a change of place does to them in TeamManager.Travel.cs, and who is asked into the party in
/// TeamManager.Invitations.cs.
/// </summary>
public sealed partial class TeamManager : Singleton<TeamManager>, IStartsWithGame
{
    /// <summary>In the order of their places. Each keeps its entry, and what it goes through there, for as long as it is in the party.</summary>
    public readonly WatchedList<TeamMemberInfo> members = new([]);

    readonly Dictionary<long, long> teamMemberStatus = [];
    EncryptionTeamData? encryptionTeamData;
    bool isWhole;

    /// <summary>Nothing until the role has entered the game.</summary>
    public EncryptionTeamData? GetTeamData() => encryptionTeamData;

    public TeamMemberInfo? Find(long roleId)
    {
        foreach (var member in members)
            if (member.RoleId == roleId)
                return member;
        return null;
    }

    /// <summary>The player's own entry in the party.</summary>
    public EncryptionTeamMemberValue? GetMineEncryptionTeamMemberValue() => Find(SyncUtils.GetInstance().GetRoleId())?.encryptionTeamMemberValue;

    /// <summary>Above 0 when it is busy elsewhere, below 0 when it is there, 0 when it isn't or nobody has said.</summary>
    public long GetTargetTeamMemberStatus(long roleId) => teamMemberStatus.GetValueOrDefault(roleId);

    /// <summary>
    /// The party as the server has it now. An older record changes nothing, and an incomplete one never takes the place of a whole
    /// one: the party asks again by itself.
    /// </summary>
    public void RefreshTeamState(TeamData teamData)
    {
        if (teamData.Version < encryptionTeamData?.version)
            return;
        var isComplete = teamData.TeamMemberValues.All(IsComplete);
        if (encryptionTeamData is not null && isWhole && !isComplete)
        {
            LogUtil.E($"The party came incomplete: version {teamData.Version}");
            return;
        }
        isWhole = isComplete;
        var isKnown = teamData.Version == encryptionTeamData?.version;
        encryptionTeamData = Read(teamData);
        // While others fight in its place, nobody of it comes onto the stage. On the way home all are read anew.
        if (!isKnown && !TemporaryTeamManager.GetInstance().Check())
            FollowRecord();
    }

    /// <summary>One member has gone elsewhere, grown, learned or put on something. Who has fallen stays so.</summary>
    public void RefreshTeamMemberState(TeamMemberValue teamMemberValue)
    {
        var value = Read(teamMemberValue);
        var roleId = value.encryptionRoleStateData.id;
        if (IndexOf(roleId) is var index && index < 0)
            return;
        encryptionTeamData!.teamMemberValues[index] = value;
        // Who has joined while others fight in the party's place comes with it.
        if (Find(roleId) is not { } member)
            return;
        Renew(member, value);
        members.Tell(member);
    }

    /// <summary>One hero as fights and views know it. Not every server leaves out the slots in which it wears nothing.</summary>
    public static EncryptionTeamMemberValue Read(TeamMemberValue member)
    {
        LeaveOutEmptySlots(member);
        return EncryptionUtils.GetInstance().EncryptionTeamMemberValue(member);
    }

    /// <summary>Who goes into a fight. Nothing at all stands for an empty place.</summary>
    public static List<EncryptionTeamMemberValue> Read(IEnumerable<TeamMemberValue> team) => [.. team.Where(static member => !IsEmpty(member)).Select(Read)];

    /// <summary>Pairs of a role and what it is about. Who isn't named keeps his.</summary>
    public void RefreshTeamMemberStatus(Int64Array2Data data)
    {
        for (var i = 0; i + 1 < data.Values.Count; i += 2)
        {
            var (roleId, status) = (data.Values[i], data.Values[i + 1]);
            if (GetTargetTeamMemberStatus(roleId) == status)
                continue;
            teamMemberStatus[roleId] = status;
            if (Find(roleId) is { } member)
                members.Tell(member);
        }
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.JoinGame, OnJoinGame, turn: 0);
        messages.On(Messages.Team, RefreshTeamState);
        messages.On(Messages.TeamMember, RefreshTeamMemberState);
        messages.On(Messages.TeamMemberStatus, RefreshTeamMemberStatus);
        messages.On(Messages.TeamMemberCard, static card => View<TeamMemberInfoDialog>().Show(Read(card)));
        messages.On(Messages.TeamInvitation, static invitation =>
            QuietNews.GetInstance().Ask(invitation.InviteRoleId, "three-friends", $"{Tags.Escape(invitation.InviteRoleName)} 邀请你加入队伍",
                "加入", static () => Request(Messages.TeamAcceptance)));
        messages.On(Messages.TeamRecruits, board => recruits.Reset(board.TeamRecruitValues));
        messages.On(Messages.TeamRecruiting, posts => recruiting.Value = posts.Value > 0);
        messages.On(Messages.MapChange, OnMapChange);
        messages.On(Messages.NextWave, MapNextTurn);
        RoleInGame.GetInstance().AddListener(Follow);
        SkinManager.GetInstance().AddChangeSkinListener(OnSkinChanged);
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
        GameManager.GetInstance().SetJob(ClockJob.Party, CheckTeamData);
    }

    /// <summary>After a role has left, the server may still have said something of its party.</summary>
    void Follow(RoleStep step)
    {
        if (step == RoleStep.Enters)
            return;
        ClearTeam();
        TemporaryTeamManager.GetInstance().Clear();
        View<MapChangingDialog>().Hide();
        (encryptionTeamData, roleMapData, nextRoleMapData) = (null, null, null);
        members.Reset([]);
    }

    /// <summary>Asks now and then whether a change of the party has been missed.</summary>
    void CheckTeamData()
    {
        if (encryptionTeamData is not null)
            Request(Messages.TeamVersion, encryptionTeamData.version);
        // The notice comes off the board by itself: the party is full, or nobody has come for long.
        if (recruiting.Value)
            Request(Messages.TeamRecruiting);
    }

    /// <summary>The role list changes skins, too, and knows no stage.</summary>
    void OnSkinChanged(IntArrayData change)
    {
        if (Find(change.Int64Values[0]) is not null)
            RefreshScene();
    }

    /// <summary>New skills start their cooldowns anew, so a hero keeps those it has where nothing has changed.</summary>
    void Renew(TeamMemberInfo member, EncryptionTeamMemberValue now)
    {
        var before = member.encryptionTeamMemberValue.origin;
        member.encryptionTeamMemberValue = now;
        if (member.combatModule is not { } hero)
            return;
        // The artifacts give no stats by themselves; what follows counts them in.
        hero.GetCombat().SetCombatArtifactData(now.encryptionRoleArtifactData);
        hero.GetCombat().RefreshRoleState(now.encryptionRoleStateData);
        if (!now.origin.SkillData.Equals(before.SkillData))
            hero.GetCombat().SetCombatSkillState(now.encryptionRoleSkillData);
        if (!now.origin.RoleEquipmentData.Equals(before.RoleEquipmentData))
            hero.GetCombat().SetCombatEquipmentData(now.encryptionRoleEquipmentData);
        ShowOrHide(member, hero);
        if (now.encryptionRoleStateData.level > before.StateData.Level)
            Celebrate(hero);
    }

    static bool IsComplete(TeamMemberValue member) =>
        member is { StateData: not null, SkillData: not null, RoleEquipmentData: not null } || IsEmpty(member);

    static bool IsEmpty(TeamMemberValue member) => member.CalculateSize() == 0;

    static void LeaveOutEmptySlots(TeamMemberValue member)
    {
        if (member.RoleEquipmentData?.EquipmentValue is not { } slots)
            return;
        for (var i = slots.Count - 1; i >= 0; i--)
            if (slots[i].EquipmentData is null)
                slots.RemoveAt(i);
    }

    /// <summary>A place whose member is missing stays empty.</summary>
    static EncryptionTeamData Read(TeamData team)
    {
        foreach (var member in team.TeamMemberValues)
        {
            member.StateData ??= new();
            member.SkillData ??= new();
            member.RoleEquipmentData ??= new();
            LeaveOutEmptySlots(member);
        }
        return EncryptionUtils.GetInstance().EncryptionTeamData(team);
    }

    /// <summary>Who has left goes, also if it lies fallen; who is new comes. The others fight on, or wait to come back.</summary>
    void FollowRecord()
    {
        TeamMemberInfo[] before = [.. members];
        var now = ReadMembers();
        members.Reset(now);
        foreach (var gone in before.Except(now))
            Remove(gone);
        foreach (var added in now.Except(before))
        {
            Join(added);
            QuietNews.GetInstance().StopAsking(added.RoleId);
        }
        foreach (var member in now)
            if (member.combatModule is { } hero)
                hero.TeamIndex = IndexOf(member);
        TellAll();
    }

    /// <summary>Those of the record, in what they wear and know by now.</summary>
    List<TeamMemberInfo> ReadMembers()
    {
        var read = new List<TeamMemberInfo>();
        foreach (var value in (encryptionTeamData?.teamMemberValues ?? []).DistinctBy(static value => value.encryptionRoleStateData.id))
        {
            if (value.encryptionRoleStateData.id == 0)
                continue;
            var member = Find(value.encryptionRoleStateData.id) ?? new TeamMemberInfo(value);
            Renew(member, value);
            read.Add(member);
        }
        return read;
    }

    /// <summary>Its place in the record, which may hold empty ones.</summary>
    int IndexOf(TeamMemberInfo member) => IndexOf(member.RoleId);

    int IndexOf(long roleId) => encryptionTeamData?.teamMemberValues.FindIndex(value => value.encryptionRoleStateData.id == roleId) ?? -1;

    void TellAll()
    {
        foreach (var member in members)
            members.Tell(member);
    }
}
