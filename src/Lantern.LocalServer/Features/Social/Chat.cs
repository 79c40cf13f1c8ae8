using Lantern.LocalServer.Features.Talk;

namespace Lantern.LocalServer.Features;

/// <summary>
/// The chat: to everyone, to the party, to the guild or to one player. Lines to a single player are stored until that player is in the game.
/// Players who have blocked the speaker don't get the lines.
/// </summary>
static class Chat
{
    /// <summary>Minimum time between two lines of a player. Clients wait three seconds.</summary>
    static readonly TimeSpan lineInterval = TimeSpan.FromSeconds(2);

    public static void Add(Routes routes)
    {
        routes.On(Messages.Chat, Speak);
        routes.On(Messages.ItemSharing, (session, item) => ShareItem(session, item, session.GetItem(IdIn(item), (ItemType)item.Int32Values.FirstOrDefault())));
        routes.On(Messages.WornItemSharing, (session, item) => ShareItem(session, item, session.GetPiece(IdIn(item))));
        routes.On(Messages.StoredItemSharing, (session, item) => ShareItem(session, item, StorageBoxes.GetItem(session, IdIn(item))));
        routes.EverySecond(SendUnheardLines);
    }

    /// <summary>Sends a line of a computer player, or a friend request. Each receiver gets the text in their language.</summary>
    public static void SendTexts(Session speaker, ChatType channel, long listenerId, string[] texts)
    {
        try
        {
            Deliver(speaker, channel, listenerId, new RoleChatData { ChatMsg = texts[0] }, texts);
        }
        catch (Refusal)
        {
            // The speaker is no longer in the party or guild.
        }
    }

    static void Speak(Session session, RoleChatData request)
    {
        if (string.IsNullOrWhiteSpace(request.ChatMsg) || request.ChatMsg != ChatText.Tidy(request.ChatMsg))
            throw new Refusal(400);
        if (ChatText.LengthOf(request.ChatMsg) > ChatText.MaxLength)
            throw new Refusal("这句话太长了");
        var channel = (ChatType)request.ChatType;
        SendLine(session, channel, request.TargetRoleId, new RoleChatData { ChatMsg = request.ChatMsg });
        if (channel != ChatType.Private)
            Answers.AnswerPublic(session, channel, request.ChatMsg);
        else if (session.For(request.TargetRoleId) is var partner && ComputerPlayers.IsOne(partner))
            Answers.AnswerPrivate(session, partner, request.ChatMsg);
    }

    static long IdIn(IntArrayData request) => request.Int64Values.FirstOrDefault();

    /// <summary>Shows an item in the chat. The last number in the request is the channel, the last id the receiver of a private line.</summary>
    static void ShareItem(Session session, IntArrayData request, ItemData item) =>
        SendLine(session, (ChatType)request.Int32Values.LastOrDefault(), request.Int64Values.Last(), new RoleChatData { Items = { item } });

    static void SendLine(Session session, ChatType channel, long listenerId, RoleChatData line)
    {
        var voice = session.Get<Voice>();
        if (Math.Abs(session.Now - voice.SpokeAt) < lineInterval.TotalMilliseconds)
            throw new Refusal("说得太快了");
        voice.SpokeAt = session.Now;
        Deliver(session, channel, listenerId, line);
    }

    static void Deliver(Session session, ChatType channel, long listenerId, RoleChatData line, string[]? texts = null)
    {
        (line.ChatType, line.TargetRoleId) = ((int)channel, channel == ChatType.Private ? listenerId : 0);
        (line.ChatId, line.RoleId, line.ChatName) = (session.NewId(), session.RoleId, session.Role.StateData.Name);
        line.RedStarNumber = ItemUtil.GetInstance().CountRedStars(session.Role.RoleEquipmentData);
        ChatReports.Remember(session, line);
        // The speaker doesn't get lines that the server has written.
        foreach (var receiver in ReceiversOf(session, channel, listenerId)
            .Where(receiver => !BlackList.Contains(receiver, session.RoleId) && (texts is null || receiver.RoleId != session.RoleId)))
        {
            line.ChatMsg = texts?[(int)receiver.Language] ?? line.ChatMsg;
            if (receiver.IsPlaying)
                receiver.Send(Messages.Chat, line);
            else if (channel == ChatType.Private && !ComputerPlayers.IsOne(receiver))
                Store(receiver.Get<Unheard>().Lines, line);
        }
    }

    /// <summary>Returns everyone to whom the line is addressed, including the speaker, whose client only shows it when the server sends it back.</summary>
    static IEnumerable<Session> ReceiversOf(Session session, ChatType channel, long listenerId) => channel switch
    {
        ChatType.World => session.Players,
        ChatType.Team => Parties.MemberIds(session) is { Count: > 1 } party ? party.Select(session.For) : throw new Refusal("不在队伍中"),
        ChatType.Private when listenerId != session.RoleId => [session, session.For(listenerId)],
        ChatType.Guild => Guilds.Of(session).MemberIds.Select(session.For),
        _ => throw new Refusal(400),
    };

    static void Store(List<byte[]> unheard, RoleChatData line)
    {
        unheard.Add(line.ToByteArray());
        if (unheard.Count > ChatText.MaxStoredLines)
            unheard.RemoveAt(0);
    }

    static void SendUnheardLines(Session session)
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
