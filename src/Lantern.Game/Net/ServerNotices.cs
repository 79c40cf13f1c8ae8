namespace Lantern.Game.Net;

/// <summary>What the server has to say to the player himself.</summary>
public sealed class ServerNotices : Singleton<ServerNotices>, IStartsWithGame
{
    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.ServerText, static notice => Toast(notice.MsgString, 3));
        messages.On(Messages.FixedText, static number => View<RequestTextDialog>().ShowFixedMsg(number.Value));
        messages.On(Messages.Disconnected, static () => SyncUtils.AskToQuit(goOn: static () => { }));
    }
}
