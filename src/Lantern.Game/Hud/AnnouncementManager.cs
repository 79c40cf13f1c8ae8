using Proto;

namespace Lantern.Game.Hud;

/// <summary>Keeps the server's latest announcement, which is also stored on the device. Opens the link to the players' chat group.</summary>
public sealed class AnnouncementManager : Singleton<AnnouncementManager>, IStartsWithGame
{
    AnnouncementData announcementData = new();
    bool wantsLink;

    static Engine.Device.Preferences Preferences => App.Current.Preferences;

    /// <summary>Requests an announcement that is newer than the stored one.</summary>
    public void RequireNotice() => Request(Messages.Announcement,
        new() { Values = { announcementData.NoticeId, (int)LanguageManager.GetInstance().GetCurrentLanguageType() } });

    public void RequireDiscordLink()
    {
        wantsLink = true;
        Request(Messages.DiscordLink);
    }

    public void ShowNotice()
    {
        if (announcementData.NoticeId < 1)
            Toast("暂无公告");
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
