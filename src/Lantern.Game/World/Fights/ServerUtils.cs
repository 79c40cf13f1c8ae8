using Proto;

namespace Lantern.Game.World;

/// <summary>Loads heroes from the server, with all the data that a fight needs. Requests are repeated until they are answered or stopped.</summary>
public sealed class ServerUtils : Singleton<ServerUtils>, IStartsWithGame
{
    /// <summary>Milliseconds until an unanswered request is repeated.</summary>
    const long ResendMilliseconds = 5000;

    readonly Dictionary<long, Load> singleLoads = [];
    Load? listLoad;

    /// <summary>Loads one role. While its request is pending, further calls for the same role are ignored, and their callbacks never run.</summary>
    public void LoadTargetTeamMemberValue(long roleId, Action<EncryptionTeamMemberValue> done)
    {
        if (singleLoads.ContainsKey(roleId))
            return;
        singleLoads[roleId] = new([roleId], Messages.Fighter, ResendMilliseconds, found => done(found[0]), null);
        Start(singleLoads[roleId]);
    }

    /// <summary>
    /// Loads several roles, one after another. <paramref name="progress"/> gets the number of loaded roles and the total. Returns
    /// false if the list is empty or another list is still being loaded.
    /// </summary>
    /// <param name="question">The message that requests a role.</param>
    public bool LoadTargetTeamMemberValues(
        IReadOnlyList<long> roleIds, Action<List<EncryptionTeamMemberValue>> done, Action<int, int>? progress = null,
        IRequest<Int64Data>? question = null, long resendMilliseconds = ResendMilliseconds)
    {
        if (listLoad is not null || roleIds.Count == 0)
            return false;
        listLoad = new(roleIds, question ?? Messages.Fighter, resendMilliseconds, done, progress);
        Start(listLoad);
        return true;
    }

    public void StopLoadTeamMember() => singleLoads.Clear();

    public void StopLoadTeamMemberValues() => listLoad = null;

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Fighter, RefreshData);
        messages.On(Messages.MapBattleFighter, RefreshData);
    }

    void Start(Load load)
    {
        load.RequestNext();
        GameManager.GetInstance().AddOneSecondUpdateEvent(ResendUnanswered);
    }

    /// <summary>Adds a role that the server has sent, to the single load that waits for it and to the list.</summary>
    void RefreshData(TeamMemberValue member)
    {
        var roleId = member.StateData?.Id ?? 0;
        if (singleLoads.GetValueOrDefault(roleId) is { } single && single.Add(member))
        {
            singleLoads.Remove(roleId);
            single.Done(single.Loaded);
        }
        if (listLoad is not { } several || several.NextRoleId != roleId || !several.Add(member))
            return;
        listLoad = null;
        several.Done(several.Loaded);
    }

    void ResendUnanswered()
    {
        if (singleLoads.Count == 0 && listLoad is null)
            GameManager.GetInstance().RemoveOneSecondEvent(ResendUnanswered);
        foreach (var single in singleLoads.Values)
            single.ResendIfUnanswered();
        listLoad?.ResendIfUnanswered();
    }

    sealed class Load(IReadOnlyList<long> roleIds, IRequest<Int64Data> question, long resendMilliseconds, Action<List<EncryptionTeamMemberValue>> done,
        Action<int, int>? progress)
    {
        long requestedAt;

        public List<EncryptionTeamMemberValue> Loaded { get; } = [];
        public Action<List<EncryptionTeamMemberValue>> Done => done;
        public long NextRoleId => roleIds[Loaded.Count];

        public void RequestNext()
        {
            requestedAt = TimeUtils.GetInstance().RunTime();
            Request(question, new Int64Data { Value = NextRoleId });
        }

        public void ResendIfUnanswered()
        {
            if (TimeUtils.GetInstance().RunTime() - requestedAt > resendMilliseconds)
                RequestNext();
        }

        /// <summary>Adds a loaded role and requests the next one. Returns true if all are loaded.</summary>
        public bool Add(TeamMemberValue member)
        {
            Loaded.Add(TeamManager.Read(member));
            progress?.Invoke(Loaded.Count, roleIds.Count);
            if (Loaded.Count == roleIds.Count)
                return true;
            RequestNext();
            return false;
        }
    }
}
