using Proto;

namespace Lantern.Game.World;

/// <summary>
/// Asks the server for heroes of other players, with all that they need to fight. What isn't answered is asked again, for as long as
/// somebody waits for it.
/// </summary>
public sealed class ServerUtils : Singleton<ServerUtils>, IStartsWithGame
{
    const long TimeOut = 5000;

    readonly Dictionary<long, Load> singles = [];
    Load? list;

    /// <summary>One role. Who asks for it a second time meanwhile isn't answered.</summary>
    public void LoadTargetTeamMemberValue(long roleId, Action<EncryptionTeamMemberValue> done)
    {
        if (singles.ContainsKey(roleId))
            return;
        singles[roleId] = new([roleId], Messages.Fighter, TimeOut, found => done(found[0]), null);
        Start(singles[roleId]);
    }

    /// <summary>
    /// Several, one after the other; the progress is told as how many of how many. There is one such list at a time: another one is
    /// refused, as is an empty one.
    /// </summary>
    /// <param name="question">Which message asks for them.</param>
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
        load.Ask();
        GameManager.GetInstance().AddOneSecondUpdateEvent(AskAgain);
    }

    /// <summary>One answer can serve both who waits for this role alone and the list.</summary>
    void RefreshData(TeamMemberValue member)
    {
        var roleId = member.StateData?.Id ?? 0;
        if (singles.GetValueOrDefault(roleId) is { } single && single.Take(member))
        {
            singles.Remove(roleId);
            single.Done(single.Found);
        }
        if (list is not { } several || several.Next != roleId || !several.Take(member))
            return;
        list = null;
        several.Done(several.Found);
    }

    void AskAgain()
    {
        if (singles.Count == 0 && list is null)
            GameManager.GetInstance().RemoveOneSecondEvent(AskAgain);
        foreach (var single in singles.Values)
            single.AskAgain();
        list?.AskAgain();
    }

    sealed class Load(IReadOnlyList<long> roleIds, IRequest<Int64Data> question, long timeOut, Action<List<EncryptionTeamMemberValue>> done,
        Action<int, int>? progress)
    {
        long askedAt;

        public List<EncryptionTeamMemberValue> Found { get; } = [];
        public Action<List<EncryptionTeamMemberValue>> Done => done;
        public long Next => roleIds[Found.Count];

        public void Ask()
        {
            askedAt = TimeUtils.GetInstance().RunTime();
            Request(question, new Int64Data { Value = Next });
        }

        public void AskAgain()
        {
            if (TimeUtils.GetInstance().RunTime() - askedAt > timeOut)
                Ask();
        }

        /// <summary>Says whether it was the last.</summary>
        public bool Take(TeamMemberValue member)
        {
            Found.Add(TeamManager.Read(member));
            progress?.Invoke(Found.Count, roleIds.Count);
            if (Found.Count == roleIds.Count)
                return true;
            Ask();
            return false;
        }
    }
}
