namespace Lantern.Game.Net;

/// <summary>Shows texts that the server sends to the player.</summary>
public sealed class ServerNotices : Singleton<ServerNotices>, IStartsWithGame
{
    /// <summary>Shows a text of the server. Ignores an empty one, so that it doesn't replace a notice that is still visible.</summary>
    public static void Show(string text)
    {
        if (text != "")
            Toast(text, 3);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.ServerText, static notice => Show(notice.MsgString));
        messages.On(Messages.FixedText, static number => View<RequestTextDialog>().ShowFixedMsg(number.Value));
        messages.On(Messages.Disconnected, static () => SyncUtils.ShowDisconnected(onContinue: static () => { }));
    }
}
