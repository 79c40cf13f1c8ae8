namespace Lantern.LocalServer;

/// <summary>
/// Gives a request access to one role: its identity, its records and the messages sent to it. The records may be changed freely, except those of
/// <see cref="AllReadOnly"/>. The changes are saved and the messages sent when the request succeeds. A <see cref="Refusal"/> undoes everything.
/// </summary>
sealed partial class Session
{
    readonly UnitOfWork work;
    readonly long roleId;
    /// <summary>Whether the session belongs to the sender of the request. Its role id then comes from the client and must be checked.</summary>
    readonly bool isSender;

    /// <summary>The device that gets the messages: the sender's, or the one on which the role is played. Empty if there is none.</summary>
    readonly ByteString device;

    /// <summary>Creates the session of the player who sent the request.</summary>
    public Session(UnitOfWork work, Caller caller) =>
        (this.work, AccountId, roleId, device, isSender) = (work, caller.AccountId, caller.RoleId, caller.Device, true);

    public bool IsWrongServerKey(string token) => work.World.Key is { } key && key != token;

    public DataTemplate Data => DataTemplate.Shipped;
    public long AccountId { get; }
    public Account Account => Get<Account>(AccountId);

    /// <summary>The role of this session. Throws a refusal if the request names a role of another account.</summary>
    public long RoleId => !isSender || Account.Roles.Contains(roleId) ? roleId : throw new Refusal(404);
    public RoleData Role => Get<RoleData>(RoleId);

    /// <inheritdoc cref="UnitOfWork.Now"/>
    public long Now => work.Now;

    /// <summary>The current local date as a <see cref="DateOnly.DayNumber"/>.</summary>
    public int Today => work.World.Today;

    public long SecondsLeftToday => SecondsUntilMidnight(1);

    /// <summary>Returns the seconds until a midnight: 1 for the end of today, 2 for the end of tomorrow.</summary>
    public long SecondsUntilMidnight(int days) => SecondsUntil(StartOf(LocalTime(Now).Date.AddDays(days)));

    /// <summary>Returns the seconds until a Unix time in milliseconds, rounded up. 0 if it has passed.</summary>
    public long SecondsUntil(long time) => Math.Max(0, (time - Now + 999) / 1000);

    /// <summary>
    /// Returns whether <paramref name="until"/> is still to come. A time further ahead than <paramref name="maxAhead"/> was set while the clock
    /// was wrong, and counts as past.
    /// </summary>
    public bool IsStillAhead(long until, TimeSpan maxAhead) => until > Now && until - Now <= maxAhead.TotalMilliseconds;

    /// <summary>Returns the seconds until a time that can't be further ahead than <paramref name="maxAhead"/>. 0 if it counts as past.</summary>
    public long SecondsUntil(long time, TimeSpan maxAhead) => IsStillAhead(time, maxAhead) ? SecondsUntil(time) : 0;

    /// <summary>Returns the day of a Unix time in milliseconds, counted like <see cref="Today"/>.</summary>
    public int DayOf(long time) => DateOnly.FromDateTime(LocalTime(time)).DayNumber;

    /// <summary>Random numbers that tests can repeat, because they set the seed.</summary>
    public RandomSource Random => work.World.Random;

    /// <summary>Returns the role's record of this type, or a new one if it has none.</summary>
    public T Get<T>() where T : class, new() => Get<T>(RoleId);

    public T Get<T>(long owner) where T : class, new() => work.Changes.Get<T>(owner);

    /// <summary>Returns the records of this type of all owners.</summary>
    public List<T> All<T>() where T : class, new() => work.Changes.All<T>();

    /// <summary>Like <see cref="All"/>, but the records must not be changed. Fast even with thousands of them.</summary>
    public IEnumerable<T> AllReadOnly<T>() where T : class, new() => work.Changes.AllReadOnly<T>();

    /// <summary>Deletes all records of the owner.</summary>
    public void Remove(long owner) => work.Changes.Remove(owner);

    public long NewId() => work.Changes.NewId();

    /// <summary>Throws a refusal if the role's soul level is too low.</summary>
    public void RequireSoulLevel(int level)
    {
        if (Role.StateData.UnlockLevel < level)
            throw new Refusal($"{DisplayLanguage.GetWord("魂力")}{DisplayLanguage.Colon}{level}");
    }

    /// <summary>Sends the player a message when the request succeeds. Later changes to the payload aren't sent.</summary>
    public void Send<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => Send(message.Code, payload);

    public void Send(IServerMessage message) => Send(message.Code, null);

    /// <summary>Shows a short text in the player's language. For texts that the client knows by number, only the number is sent.</summary>
    public void Say(Phrase text)
    {
        if (FixedMsgTemplate.Find(text.Source) is { } number)
            Send(Messages.FixedText, number);
        else
            Send(Messages.ServerText, new CommonResponse { MsgString = isSender ? text.ToString() : text.In(Language) });
    }

    internal void Send(int code, IMessage? payload)
    {
        if (!device.IsEmpty)
            work.Send(device, code, payload);
    }

    /// <summary>Returns the Unix time in milliseconds at which a day begins. Uses that day's UTC offset, as the clocks may change before it.</summary>
    long StartOf(DateTime day) => new DateTimeOffset(day, work.World.Time.LocalTimeZone.GetUtcOffset(day)).ToUnixTimeMilliseconds();

    DateTime LocalTime(long time) => TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(time), work.World.Time.LocalTimeZone).DateTime;
}
