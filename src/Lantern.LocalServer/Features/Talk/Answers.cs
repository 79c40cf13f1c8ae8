using System.Text.RegularExpressions;

namespace Lantern.LocalServer.Features.Talk;

/// <summary>Lets computer players answer in the chat: to greetings, to their name, and to everything that is said to them in private.</summary>
static partial class Answers
{
    /// <summary>Reacts to a line in a public channel. If it names a computer player, that one answers. Otherwise any of them answers a greeting.</summary>
    public static void AnswerPublic(Session session, ChatType channel, string text)
    {
        var people = Speech.Speakers(session).FindAll(person => channel switch
        {
            ChatType.Team => Parties.MemberIds(session).Contains(person.RoleId),
            ChatType.Guild => Guilds.Of(session).MemberIds.Contains(person.RoleId),
            _ => true,
        });
        var mentioned = people.FindAll(person => Mentions(text, person.Role.StateData.Name));
        if (mentioned.Count > 0 || Greeting().IsMatch(text))
            Speech.Plan(mentioned.Count > 0 ? mentioned : people, Greeting().IsMatch(text) ? Occasion.Greeting : Occasion.Mentioned,
                DelayFor(session, text), channel, 0, Speech.Untranslated(session.Role.StateData.Name));
    }

    /// <summary>
    /// Lets a computer player answer a private line, later if it is offline now. If it has no unused line for the occasion, it makes small talk,
    /// then sends an emoji, and finally says goodbye.
    /// </summary>
    public static void AnswerPrivate(Session session, Session person, string text)
    {
        if (ChatReports.IsSilenced(person))
            return;
        var (occasion, values) = OccasionOf(text) switch
        {
            Occasion.WouldJoin when Parties.MemberIds(session).Contains(person.RoleId) => (Occasion.SmallTalk, []),
            Occasion.WouldJoin when Parties.MemberIds(session).Count >= PartyRules.MaxMembers || !PartyInvitations.WouldJoin(person, session) =>
                (Occasion.WouldNotJoin, []),
            Occasion.Greeting => (Occasion.Greeting, [Speech.Untranslated(session.Role.StateData.Name)]),
            Occasion.Whereabouts => (Occasion.Whereabouts, [PlaceOf(person).GetName, Speech.Untranslated(person.Role.StateData.Level)]),
            Occasion.OtherQuestion => (Occasion.OtherQuestion, [SuitableGround(session).GetName]),
            var other => (other, (Func<LanguageType, string>[])[]),
        };
        var (delay, partner) = (DelayFor(session, text), session.RoleId);
        _ = Speech.Plan([person], occasion, delay, ChatType.Private, partner, values)
            || Speech.Plan([person], Occasion.SmallTalk, delay, ChatType.Private, partner)
            || Speech.PlanEmoji(person, delay, ChatType.Private, partner)
            || Speech.Plan([person], Occasion.Bye, delay, ChatType.Private, partner);
    }

    /// <summary>Returns whether a line contains the name, but not only as part of a longer word, such as Moth in Mother.</summary>
    static bool Mentions(string text, string name)
    {
        // Chinese and Japanese words aren't separated by spaces, so only a name of one character must stand alone.
        var ideographs = name.Length == 1 ? @"\p{IsCJKUnifiedIdeographs}" : "";
        return Regex.IsMatch(text, $@"(?<![a-zA-Z\p{{IsHangulSyllables}}{ideographs}]){Regex.Escape(name)}(?![a-zA-Z{ideographs}])");
    }

    /// <summary>Returns what the line is about. A greeting counts less than a request or question after it that is recognized.</summary>
    public static Occasion OccasionOf(string text) =>
        Thanks().IsMatch(text) ? Occasion.Thanked
        : PartyRequest().IsMatch(text) && !Guild().IsMatch(text) ? Occasion.WouldJoin
        : Goodbye().IsMatch(text) ? Occasion.Bye
        : PlaceQuestion().IsMatch(text) || LevelQuestion().IsMatch(text) && !Need().IsMatch(text) ? Occasion.Whereabouts
        : Greeting().IsMatch(text) ? Occasion.Greeting
        : text.AsSpan().ContainsAny('?', '\uFF1F') || Question().IsMatch(text) ? Occasion.OtherQuestion
        : Occasion.SmallTalk;

    /// <summary>Returns the hardest hunting ground that a player can enter and that suits the player's level.</summary>
    public static MapNodeTemplate SuitableGround(Session player) =>
        ComputerPlayers.HuntingGround(player, Math.Min(player.Role.StateData.Level, player.Role.StateData.UnlockLevel));

    static MapNodeTemplate PlaceOf(Session person) => person.Data.mapNodeTemplates[person.Role.StateData.MapIndex] ?? ComputerPlayers.Home(person);

    /// <summary>Returns the seconds that a computer player seems to need to read the line and write an answer.</summary>
    static float DelayFor(Session session, string text) => 2 + 0.05f * ChatText.LengthOf(text) + session.Random.Range(0f, 4);

    [GeneratedRegex(@"你好(?![强強厉厲帅帥笨傻])|您好|大家好|在吗|在嗎|早安|早上好|下午好|晚上好|哈喽|哈囉|こんにちは|こんばんは|おはよう|안녕(?!히)|привет|здравствуй|добр(ый|ое|ой)|\b(hi|hello|hey|good (morning|afternoon|evening)|hola|buen[oa]s (d[ií]as|tardes|noches)|(?<=^\W*(muy )?)buenas|ciao|salve|buongiorno|buonasera)\b", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex Greeting();

    [GeneratedRegex(@"谢|謝|ありがと|感谢|고마|감사|спасибо|\b(thanks|thank you|thx|gracias|grazie)\b", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex Thanks();

    [GeneratedRegex(@"组队|組隊|队伍|隊伍|一起|带我|帶我|パーティ|一緒|파티|같이|함께|отряд|вместе|\bпати\b|\b(party|team|together|join|grupo|juntos|gruppo|insieme)\b", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex PartyRequest();

    /// <summary>Words of a player who talks about guilds, where a party invitation doesn't help.</summary>
    [GeneratedRegex(@"公会|公會|ギルド|길드|гильди|guild|gremio|gilda", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex Guild();

    [GeneratedRegex(@"再见|再見|拜拜|晚安|下次聊|またね|じゃあね|バイバイ|さようなら|おやすみ|안녕히|잘 ?가|잘 ?자|\bпока\b(?! (?!всем|реб|дру[гзж]|удач)\w)|до (свидания|встречи|завтра)|\b((good)?bye|(?<!\w )see you|good night|adi[oó]s|hasta (luego|mañana)|arrivederci|a (presto|domani)|buonanotte)\b", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex Goodbye();

    /// <summary>What can precede a question about the person asked. After another word, such as a boss, the question is about that.</summary>
    const string AskedInJapanese = "(?<!(?<!あなた|君|キミ|お前|さん|そちら|今)[はがの])", AskedInKorean = @"(?<=(^|\p{P}|(님|너)[은는]?|요|지금|혹시|근데|안녕|형|오빠|언니|누나) ?)"; // Not translated.

    [GeneratedRegex($@"你在哪|{AskedInJapanese}どこにいる|{AskedInKorean}(어디 있|어디예요)|где ты|ты где|\b(where are you|d[oó]nde est[aá]s|dove sei)\b", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex PlaceQuestion();

    [GeneratedRegex($@"(^|[\s\p{{P}}]|[你您](?![们們])\S?\S?\S?|现在|現在|[哥姐佬友弟妹们們问問]|妹子)((多少|几|幾)[级級]|等[级級]多少)|{AskedInJapanese}(何レベル|レベルは|レベルいくつ)|{AskedInKorean}(몇 ?레벨|몇 ?렙|레벨 ?몇)|какой (у тебя )?уровень(?! у (?!тебя))|\b(what level(?! (is|are the|can|does) )|your level|qu[eé] nivel(?! (es|tiene) )|che livello(?! (è|ha) ))\b", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex LevelQuestion();

    /// <summary>Words of a player who asks something without a question mark, or for help.</summary>
    [GeneratedRegex(@"(?<![没沒不])[怎什][么麼]|哪[里裡儿兒]|[吗嗎]$|(多少|几|幾)[级級]|[帮幫][我忙帮幫]|救命|助けて|教えて|ですか|ますか|도와|어떻게|помо(ги|щь)|ay[uú]da|aiutami|^\W*(help|aiuto)\b|\b(help me|(how|where|what) (do|can|should|is))\b", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex Question();

    /// <summary>Words of a player who asks which level a place requires, not which one somebody has.</summary>
    [GeneratedRegex(@"要[^你,，。?？]{0,3}(多少|几|幾)|(能|可以)[去进進打]|才能|必要|推奨|필요|нуж|\b(need|should|for|necesito|hace falta|serve|bisogna)\b", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex Need();
}
