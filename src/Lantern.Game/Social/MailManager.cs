using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Holds the mails of the role. When a mail is read, claimed or deleted, the server sends the whole list again.</summary>
public sealed class MailManager : Singleton<MailManager>, IStartsWithGame
{
    public readonly WatchedList<RoleMailValue> mails = RoleInGame.List<RoleMailValue>();
    public readonly Watched<int> newMails = new(0);

    /// <summary>Returns whether the mail contains anything to claim besides role experience.</summary>
    public static bool HasGifts(RoleMailValue mail) => mail.Gem > 0 || mail.Soul > 0 || mail.SpriteStones > 0 || mail.RoleMailItemValue.Count > 0;

    public static void Claim(RoleMailValue mail)
    {
        Request(Messages.MailRead, mail.Id);
        Request(Messages.MailClaim, mail.Id);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Mailbox, box => mails.Reset(box.RoleMailValues));
        messages.On(Messages.NewMails, count => newMails.Value = count.Value);
    }
}
