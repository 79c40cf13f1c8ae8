using Proto;

namespace Lantern.Game.Hud;

/// <summary>Keeps the server's latest announcement, which is also stored on the device. Opens the link to the players' chat group.</summary>
public sealed class AnnouncementManager : Singleton<AnnouncementManager>, IStartsWithGame
{
    AnnouncementData announcementData = new();

    /// <summary>Language of the latest request, and so of the announcement. Null before the first request.</summary>
    LanguageType? requestedLanguage;
    bool wantsLink;

    static Engine.Device.Preferences Preferences => App.Current.Preferences;

    static LanguageType Language => LanguageManager.GetInstance().GetCurrentLanguageType();

    /// <summary>Requests an announcement that is newer than the stored one.</summary>
    public void RequireNotice() => RequireNewerThan(announcementData.NoticeId);

    public void RequireDiscordLink()
    {
        wantsLink = true;
        Request(Messages.DiscordLink);
    }

    /// <summary>Shows the announcement. After a change of the language, it is requested again, and the answer is shown.</summary>
    public void ShowNotice()
    {
        if (announcementData.NoticeId < 1)
            Toast("暂无公告");
        else if (requestedLanguage is { } language && language != Language)
            RequireNewerThan(0);
        else
            View<AnnouncementDialog>().Show(announcementData.NoticeTitle, announcementData.NoticeContent);
    }

    protected override void Init()
    {
        announcementData = new AnnouncementData
        {
            NoticeId = Preferences.GetInt("NoticeId"),
            NoticeTitle = Preferences.GetString("NoticeTitle"),
            NoticeContent = Preferences.GetString("NoticeContent"),
        };
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Announcement, RefreshData);
        messages.On(Messages.DiscordLink, RefreshDiscordLink);
    }

    void RequireNewerThan(int id)
    {
        requestedLanguage = Language;
        Request(Messages.Announcement, new() { Values = { id, (int)Language } });
    }

    void RefreshData(AnnouncementData data)
    {
        announcementData = data;
        Preferences.SetInt("NoticeId", data.NoticeId);
        Preferences.SetString("NoticeTitle", data.NoticeTitle);
        Preferences.SetString("NoticeContent", data.NoticeContent);
        Preferences.Save();
        ShowNotice();
    }

    /// <summary>Opens the link if the player has asked for it. The device only opens web addresses.</summary>
    void RefreshDiscordLink(StringArrayData links)
    {
        if (wantsLink && links.Values.Count > 0)
            App.Current.Device.OpenLink(links.Values[0]);
        wantsLink = false;
    }
}
