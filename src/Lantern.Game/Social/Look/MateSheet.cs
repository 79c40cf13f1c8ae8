using Proto;

namespace Lantern.Game.Social;

/// <summary>Base class of dialogs with the actions for a member of a party that was made for one fight. The leader can do more.</summary>
public abstract class MateSheet<T>(Request<Int64Data> leader, Request<Int64Data> removal) : PlayerSheet<T>(isMate: true) where T : MateSheet<T>, new()
{
    const int ConfirmDelay = 1000;

    Button btTransfer = null!;
    Button btKick = null!;

    public void Show(bool isLeader, KnownPlayer mate)
    {
        btTransfer.Node.Active = btKick.Node.Active = isLeader;
        Show(mate);
    }

    void AskAgain(string question, Request<Int64Data> act)
    {
        var roleId = Player.RoleId;
        Confirm(question, ConfirmDelay, () => Request(act, roleId));
    }

    protected override Node Build() => Sheet(
        btTransfer = Act("crown", "转移队长", () => AskAgain("确定要转移队长吗?", leader)),
        btKick = Act("boot-kick", "踢出队伍", () => AskAgain("确定要把他踢出队伍吗?", removal)).Destructive());
}
