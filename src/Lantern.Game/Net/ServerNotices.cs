namespace Lantern.Game.Net;

/// <summary>What the server has to say to the player himself.</summary>
public sealed class ServerNotices : Singleton<ServerNotices>, IStartsWithGame
{
    /// <summary>An answer without words takes the place of no other.</summary>
    public static void Say(string text)
    {
        if (text != "")
            Toast(text, 3);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.ServerText, static notice => Say(notice.MsgString));
        messages.On(Messages.FixedText, static number => View<RequestTextDialog>().ShowFixedMsg(number.Value));
        messages.On(Messages.Disconnected, static () => SyncUtils.AskToQuit(goOn: static () => { }));
    }
}
