namespace Lantern.LocalServer;

/// <summary>
/// One role's part in a request: who it is, what it has, and what it is told. Every record got here may be changed at will. The
/// changes are kept, and the messages sent, when the request succeeds. A <see cref="Refusal"/> anywhere undoes all of it.
/// </summary>
sealed partial class Session
{
    readonly Work work;
    readonly long roleId;
    readonly bool isAsking;

    /// <summary>Where the messages go; empty for who plays nowhere.</summary>
    readonly ByteString device;

    /// <summary>The player who asks.</summary>
    public Session(Work work, Caller caller) =>
        (this.work, AccountId, roleId, device, isAsking) = (work, caller.AccountId, caller.RoleId, caller.Device, true);

    public bool IsStranger(string token) => work.World.Key is { } key && key != token;

    public DataTemplate Data => DataTemplate.Shipped;
    public long AccountId { get; }
    public Account Account => Get<Account>(AccountId);

    /// <summary>The role that the request is about, always one of the player's own.</summary>
    public long RoleId => !isAsking || Account.Roles.Contains(roleId) ? roleId : throw new Refusal(404);
    public RoleData Role => Get<RoleData>(RoleId);

    /// <summary>Unix milliseconds.</summary>
    public long Now => work.World.Time.GetUtcNow().ToUnixTimeMilliseconds();

    public int Today => work.World.Today;

    public long SecondsLeftToday => SecondsLeft(1);

    /// <summary>Of so many days, with the one that has begun.</summary>
    public long SecondsLeft(int days) => SecondsUntil(Midnight(LocalTime(Now).Date.AddDays(days)));

    /// <summary>Begun ones count whole, and it is never less than none.</summary>
    public long SecondsUntil(long time) => Math.Max(0, (time - Now + 999) / 1000);

    /// <summary>Whether it goes on until then. It never takes longer than this: what began while the clock ran ahead is over.</summary>
    public bool Lasts(long until, TimeSpan longest) => until > Now && until - Now <= longest.TotalMilliseconds;

    public int DayOf(long time) => DateOnly.FromDateTime(LocalTime(time)).DayNumber;

    /// <summary>The one source of chance, so that a test can play the same luck again.</summary>
    public RandomSource Random => work.World.Random;

    /// <summary>What the role has of this kind.</summary>
    public T Get<T>() where T : class, new() => Get<T>(RoleId);

    public T Get<T>(long owner) where T : class, new() => work.Changes.Get<T>(owner);

    public List<T> All<T>() where T : class, new() => work.Changes.All<T>();

    /// <summary>As <see cref="All"/>, but only to look at: it is quick with thousands of them.</summary>
    public IEnumerable<T> Look<T>() where T : class, new() => work.Changes.Look<T>();

    public void Remove(long owner) => work.Changes.Remove(owner);

    public long NewId() => work.Changes.NewId();

    /// <summary>Refuses who hasn't come so far yet.</summary>
    public void RequireSoulLevel(int level)
    {
        if (Role.StateData.UnlockLevel < level)
            throw new Refusal($"{DisplayLanguage.GetWord("魂力")}{DisplayLanguage.Colon}{level}");
    }

    /// <summary>Tells the player something, as it is now.</summary>
    public void Send<T>(INews<T> message, T payload) where T : IMessage<T> => Send(message.Code, payload);

    public void Send(INews message) => Send(message.Code, null);

    /// <summary>A text in passing, in the language of whoever gets it. The client knows some by number.</summary>
    public void Say(Phrase text)
    {
        if (FixedMsgTemplate.Find(text.Source) is { } number)
            Send(Messages.FixedText, number);
        else
            Send(Messages.ServerText, new CommonResponse { MsgString = isAsking ? text.ToString() : text.In(Language) });
    }

    internal void Send(int code, IMessage? payload)
    {
        if (!device.IsEmpty)
            work.Send(device, code, payload);
    }

    /// <summary>Some days are shorter or longer by an hour.</summary>
    long Midnight(DateTime day) => new DateTimeOffset(day, work.World.Time.LocalTimeZone.GetUtcOffset(day)).ToUnixTimeMilliseconds();

    DateTime LocalTime(long time) => TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(time), work.World.Time.LocalTimeZone).DateTime;
}
