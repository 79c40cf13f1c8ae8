using Proto;

namespace Lantern.Game.Net;

/// <summary>What the server has to say to the player himself.</summary>
public sealed class ServerNotices : Singleton<ServerNotices>, IStartsWithGame
{
    const int Text = 12000, FixedText = 12004, Disconnected = 70000;

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On<CommonResponse>(Text, static notice => RequestTextDialog.GetInstance().ShowWithAutoHide(notice.MsgString, 3000));
        messages.On<Int32Data>(FixedText, static number => RequestTextDialog.GetInstance().ShowFixedMsg(number.Value));
        messages.On(Disconnected, static () => SyncUtils.AskToQuit(goOn: static () => { }));
    }
}
