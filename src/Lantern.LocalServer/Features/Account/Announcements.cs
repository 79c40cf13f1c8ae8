/*
 * Answers a request holding a notice id and a language number with the last announcement template,
 * or with nothing if that id is the current one.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Sends the newest announcement in the player's language, unless the client already has it in that language.</summary>
static class Announcements
{
    public static void Add(Routes routes) => routes.OnWithoutSignIn(Messages.Announcement, Answer);

    static AnnouncementData? Answer(Int32Array2Data request)
    {
        if (DataTemplate.Shipped.announcementTemplates.LastOrDefault() is not { } news)
            return null;
        var language = (LanguageType)request.Values.ElementAtOrDefault(1);
        if (!Enum.IsDefined(language))
            language = LanguageType.CN;
        // One number stands for announcement and language: with 3 languages, index 2 in language 1
        // gives 2 * 3 + 1 + 1 = 8.
        var id = news.index.Value * Enum.GetValues<LanguageType>().Length + (int)language + 1;
        return request.Values.ElementAtOrDefault(0) == id ? null : new AnnouncementData
        {
            NoticeId = id,
            NoticeTitle = DisplayLanguage.GetWord(news.title, language),
            NoticeContent = DisplayLanguage.GetWord(news.text, language),
        };
    }
}
