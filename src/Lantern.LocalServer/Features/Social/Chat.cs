using Lantern.LocalServer.Features.Talk;

namespace Lantern.LocalServer.Features;

/// <summary>
/// The chat: to everyone, to the party, to the guild or to one player. Lines to a single player are stored until that player is in the game.
/// Players who have blocked the speaker don't get the lines.
/// </summary>
static class Chat
{
    /// <summary>Minimum time between two lines of a player. Clients wait three seconds.</summary>
    static readonly TimeSpan betweenLines = TimeSpan.FromSeconds(2);

    public static void Add(Routes routes)
    {
        routes.On(Messages.Chat, Speak);
        routes.On(Messages.ItemSharing, (session, wish) => Show(session, wish, session.Find(IdIn(wish), (ItemType)wish.Int32Values.FirstOrDefault())));
        routes.On(Messages.WornItemSharing, (session, wish) => Show(session, wish, session.FindPiece(IdIn(wish))));
        routes.On(Messages.StoredItemSharing, (session, wish) => Show(session, wish, StorageBoxes.Find(session, IdIn(wish))));
        routes.EverySecond(HearWhatWaits);
    }

    /// <summary>
    /// Sends a line that the server has written: a line of a computer player, or a friend request. Each receiver gets the text in their language.
    /// Does nothing if the speaker has left the party or guild by now.
    /// </summary>
    public static void Tell(Session person, ChatType channel, long partner, string[] texts)
    {
        try
        {
            Pass(person, channel, partner, new RoleChatData { ChatMsg = texts[0] }, texts);
        }
        catch (Refusal)
        {
            // The speaker is no longer in the party or guild.
        }
    }

    static void Speak(Session session, RoleChatData wish)
    {
        if (string.IsNullOrWhiteSpace(wish.ChatMsg) || wish.ChatMsg != ChatText.Tidy(wish.ChatMsg))
            throw new Refusal(400);
        if (ChatText.LengthOf(wish.ChatMsg) > ChatText.MaxLength)
            throw new Refusal("这句话太长了");
        var channel = (ChatType)wish.ChatType;
        Say(session, channel, wish.TargetRoleId, new RoleChatData { ChatMsg = wish.ChatMsg });
        if (channel != ChatType.Private)
            Answers.Hear(session, channel, wish.ChatMsg);
        else if (session.For(wish.TargetRoleId) is var partner && ComputerPlayers.IsOne(partner))
            Answers.HearAlone(session, partner, wish.ChatMsg);
    }

    static long IdIn(IntArrayData wish) => wish.Int64Values.FirstOrDefault();

    /// <summary>Shows an item in the chat. The request ends with the channel and the receiver of a private line.</summary>
    static void Show(Session session, IntArrayData wish, ItemData item) =>
        Say(session, (ChatType)wish.Int32Values.LastOrDefault(), wish.Int64Values.Last(), new RoleChatData { Items = { item } });

    static void Say(Session session, ChatType channel, long partner, RoleChatData line)
    {
        var voice = session.Get<Voice>();
        if (Math.Abs(session.Now - voice.SpokeAt) < betweenLines.TotalMilliseconds)
            throw new Refusal("说得太快了");
        voice.SpokeAt = session.Now;
        Pass(session, channel, partner, line);
    }

    static void Pass(Session session, ChatType channel, long partner, RoleChatData line, string[]? texts = null)
    {
        (line.ChatType, line.TargetRoleId) = ((int)channel, channel == ChatType.Private ? partner : 0);
        (line.ChatId, line.RoleId, line.ChatName) = (session.NewId(), session.RoleId, session.Role.StateData.Name);
        line.RedStarNumber = ItemUtil.GetInstance().CountRedStars(session.Role.RoleEquipmentData);
        ChatReports.Remember(session, line);
        // The speaker doesn't get lines that the server has written.
        foreach (var hearer in Hearers(session, channel, partner)
            .Where(hearer => !BlackList.Holds(hearer, session.RoleId) && (texts is null || hearer.RoleId != session.RoleId)))
        {
            line.ChatMsg = texts?[(int)hearer.Language] ?? line.ChatMsg;
            if (hearer.IsPlaying)
                hearer.Send(Messages.Chat, line);
            else if (channel == ChatType.Private && !ComputerPlayers.IsOne(hearer))
                Keep(hearer.Get<Unheard>().Lines, line);
        }
    }

    /// <summary>Returns everyone who gets the line, including the speaker, whose client only shows it when the server sends it back.</summary>
    static IEnumerable<Session> Hearers(Session session, ChatType channel, long partner) => channel switch
    {
        ChatType.World => session.Players,
        ChatType.Team => Parties.Members(session) is { Count: > 1 } party ? party.Select(session.For) : throw new Refusal("不在队伍中"),
        ChatType.Private when partner != session.RoleId => [session, session.For(partner)],
        ChatType.Guild => Guilds.Of(session).MemberIds.Select(session.For),
        _ => throw new Refusal(400),
    };

    static void Keep(List<byte[]> unheard, RoleChatData line)
    {
        unheard.Add(line.ToByteArray());
        if (unheard.Count > ChatText.MaxStoredLines)
            unheard.RemoveAt(0);
    }

    static void HearWhatWaits(Session session)
    {
        var unheard = session.Get<Unheard>().Lines;
        unheard.ForEach(line => session.Send(Messages.Chat, RoleChatData.Parser.ParseFrom(line)));
        unheard.Clear();
    }

    sealed class Voice
    {
        public long SpokeAt;
    }

    /// <summary>Private lines that were sent to a role while it was offline.</summary>
    sealed class Unheard
    {
        public List<byte[]> Lines = [];
    }
}
