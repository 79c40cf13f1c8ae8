using Proto;

namespace Lantern.Game.World;

/// <summary>
/// Loads the heroes of other players from the server, with all the data that they need in a fight. Unanswered requests are repeated
/// until they are answered or stopped.
/// </summary>
public sealed class ServerUtils : Singleton<ServerUtils>, IStartsWithGame
{
    /// <summary>Milliseconds until an unanswered request is repeated.</summary>
    const long TimeOut = 5000;

    readonly Dictionary<long, Load> singles = [];
    Load? list;

    /// <summary>Loads one role. While its request is pending, further calls for the same role are ignored, and their callbacks never run.</summary>
    public void LoadTargetTeamMemberValue(long roleId, Action<EncryptionTeamMemberValue> done)
    {
        if (singles.ContainsKey(roleId))
            return;
        singles[roleId] = new([roleId], Messages.Fighter, TimeOut, found => done(found[0]), null);
        Start(singles[roleId]);
    }

    /// <summary>
    /// Loads several roles, one after another. <paramref name="progress"/> gets the number of loaded roles and the total. Returns
    /// false if the list is empty or another list is still being loaded.
    /// </summary>
    /// <param name="question">The message that requests a role.</param>
    public bool LoadTargetTeamMemberValues(
        IReadOnlyList<long> roleIds, Action<List<EncryptionTeamMemberValue>> done, Action<int, int>? progress = null,
        IRequest<Int64Data>? question = null, long timeOut = TimeOut)
    {
        if (list is not null || roleIds.Count == 0)
            return false;
        list = new(roleIds, question ?? Messages.Fighter, timeOut, done, progress);
        Start(list);
        return true;
    }

    public void StopLoadTeamMember() => singles.Clear();

    public void StopLoadTeamMemberValues() => list = null;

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

    /// <summary>Handles an answer. The same answer can serve a single request and the list.</summary>
    void RefreshData(TeamMemberValue member)
    {
        var roleId = member.StateData?.Id ?? 0;
        if (singles.GetValueOrDefault(roleId) is { } single && single.Add(member))
        {
            singles.Remove(roleId);
            single.Done(single.Found);
        }
        if (list is not { } several || several.Next != roleId || !several.Add(member))
            return;
        list = null;
        several.Done(several.Found);
    }

    void ResendUnanswered()
    {
        if (singles.Count == 0 && list is null)
            GameManager.GetInstance().RemoveOneSecondEvent(ResendUnanswered);
        foreach (var single in singles.Values)
            single.ResendIfUnanswered();
        list?.ResendIfUnanswered();
    }

    sealed class Load(IReadOnlyList<long> roleIds, IRequest<Int64Data> question, long timeOut, Action<List<EncryptionTeamMemberValue>> done,
        Action<int, int>? progress)
    {
        long askedAt;

        public List<EncryptionTeamMemberValue> Found { get; } = [];
        public Action<List<EncryptionTeamMemberValue>> Done => done;
        public long Next => roleIds[Found.Count];

        public void RequestNext()
        {
            askedAt = TimeUtils.GetInstance().RunTime();
            Request(question, new Int64Data { Value = Next });
        }

        public void ResendIfUnanswered()
        {
            if (TimeUtils.GetInstance().RunTime() - askedAt > timeOut)
                RequestNext();
        }

        /// <summary>Adds a loaded role and requests the next one. Returns true if all are loaded.</summary>
        public bool Add(TeamMemberValue member)
        {
            Found.Add(TeamManager.Read(member));
            progress?.Invoke(Found.Count, roleIds.Count);
            if (Found.Count == roleIds.Count)
                return true;
            RequestNext();
            return false;
        }
    }
}
