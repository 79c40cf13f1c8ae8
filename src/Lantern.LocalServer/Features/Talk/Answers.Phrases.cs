using System.Text.RegularExpressions;

namespace Lantern.LocalServer.Features.Talk;

/// <summary>The words by which computer players recognize what a line is about, with one row for each language.</summary>
static partial class Answers
{
    [GeneratedRegex(
        "你好(?![强強厉厲帅帥笨傻])|您好|大家好|在吗|在嗎|早安|早上好|下午好|晚上好|哈喽|哈囉" // Not translated.
        + "|こんにちは|こんばんは|おはよう"
        + "|안녕(?!히)"
        + "|привет|здравствуй|добр(ый|ое|ой)"
        + @"|\b(hi|hello|hey|good (morning|afternoon|evening))\b"
        + @"|\b(hola|buen[oa]s (d[ií]as|tardes|noches)|(?<=^\W*(muy )?)buenas)\b"
        + @"|\b(ciao|salve|buongiorno|buonasera)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Greeting();

    [GeneratedRegex(
        "谢|謝|感谢" // Not translated.
        + "|ありがと"
        + "|고마|감사"
        + "|спасибо"
        + @"|\b(thanks|thank you|thx)\b"
        + @"|\bgracias\b"
        + @"|\bgrazie\b", RegexOptions.IgnoreCase)]
    private static partial Regex Thanks();

    [GeneratedRegex(
        "组队|組隊|队伍|隊伍|一起|带我|帶我" // Not translated.
        + "|パーティ|一緒" // Not translated.
        + "|파티|같이|함께"
        + @"|отряд|вместе|\bпати\b"
        + @"|\b(party|team|together|join)\b"
        + @"|\b(grupo|juntos)\b"
        + @"|\b(gruppo|insieme)\b", RegexOptions.IgnoreCase)]
    private static partial Regex PartyRequest();

    /// <summary>Recognizes talk about guilds, where a party invitation doesn't help.</summary>
    [GeneratedRegex("公会|公會|ギルド|길드|гильди|guild|gremio|gilda", RegexOptions.IgnoreCase)] // Not translated.
    private static partial Regex Guild();

    [GeneratedRegex(
        "再见|再見|拜拜|晚安|下次聊" // Not translated.
        + "|またね|じゃあね|バイバイ|さようなら|おやすみ"
        + "|안녕히|잘 ?가|잘 ?자"
        + @"|\bпока\b(?! (?!всем|реб|дру[гзж]|удач)\w)|до (свидания|встречи|завтра)"
        + @"|\b((good)?bye|(?<!\w )see you|good night)\b"
        + @"|\b(adi[oó]s|hasta (luego|mañana))\b"
        + @"|\b(arrivederci|a (presto|domani)|buonanotte)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Goodbye();

    /// <summary>What can precede a question about the person asked. After another word, such as a boss, the question is about that.</summary>
    const string AskedInJapanese = "(?<!(?<!あなた|君|キミ|お前|さん|そちら|今)[はがの])", // Not translated.
        AskedInKorean = @"(?<=(^|\p{P}|(님|너)[은는]?|요|지금|혹시|근데|안녕|형|오빠|언니|누나) ?)";

    [GeneratedRegex(
        "你在哪" // Not translated.
        + $"|{AskedInJapanese}どこにいる"
        + $"|{AskedInKorean}(어디 있|어디예요)"
        + "|где ты|ты где"
        + @"|\bwhere are you\b"
        + @"|\bd[oó]nde est[aá]s\b"
        + @"|\bdove sei\b", RegexOptions.IgnoreCase)]
    private static partial Regex PlaceQuestion();

    [GeneratedRegex(
        @"(^|[\s\p{P}]|[你您](?![们們])\S?\S?\S?|现在|現在|[哥姐佬友弟妹们們问問]|妹子)((多少|几|幾)[级級]|等[级級]多少)" // Not translated.
        + $"|{AskedInJapanese}(何レベル|レベルは|レベルいくつ)" // Not translated.
        + $"|{AskedInKorean}(몇 ?레벨|몇 ?렙|레벨 ?몇)"
        + "|какой (у тебя )?уровень(?! у (?!тебя))"
        + @"|\b(what level(?! (is|are the|can|does) )|your level)\b"
        + @"|\bqu[eé] nivel(?! (es|tiene) )\b"
        + @"|\bche livello(?! (è|ha) )\b", RegexOptions.IgnoreCase)]
    private static partial Regex LevelQuestion();

    /// <summary>Recognizes questions without a question mark, and calls for help.</summary>
    [GeneratedRegex(
        "(?<![没沒不])[怎什][么麼]|哪[里裡儿兒]|[吗嗎]$|(多少|几|幾)[级級]|[帮幫][我忙帮幫]|救命" // Not translated.
        + "|助けて|教えて|ですか|ますか" // Not translated.
        + "|도와|어떻게"
        + "|помо(ги|щь)"
        + @"|^\W*help\b|\b(help me|(how|where|what) (do|can|should|is))\b"
        + "|ay[uú]da"
        + @"|^\W*aiuto\b|aiutami", RegexOptions.IgnoreCase)]
    private static partial Regex Question();

    /// <summary>Recognizes questions about the level that a place requires, not the one that somebody has.</summary>
    [GeneratedRegex(
        "要[^你,，。?？]{0,3}(多少|几|幾)|(能|可以)[去进進打]|才能" // Not translated.
        + "|必要|推奨" // Not translated.
        + "|필요"
        + "|нуж"
        + @"|\b(need|should|for)\b"
        + @"|\b(necesito|hace falta)\b"
        + @"|\b(serve|bisogna)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Need();
}
