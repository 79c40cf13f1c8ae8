/*
 * Fills the mailbox through Receive and then opens MailPanel, with four mails or with none. Mail
 * adds the dialog of the mail with gifts on top of the list.
 */
using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Gallery.Scenes.Social;

/// <summary>A mailbox with new and read mails.</summary>
public class Mails : GameScene
{
    /// <summary>
    /// Builds a new mail on each read, so the one in the dialog of the Mail scene is a different
    /// object from the one in the list, with equal content and the same id.
    /// </summary>
    protected static RoleMailValue MailWithGifts => new()
    {
        Id = 1, MailTitle = "[7]", MailContent = Shipped.Data.mapNodeTemplates.Named("希初村").GetGlobalDesc(), ExpireDate = 1798700000, SpriteStones = 12_400,
        Gem = 60, RoleExp = 8_200, Soul = 320,
        RoleMailItemValue = { Gift("赤霄剑", 1), Gift("青铜原石", 25), Gift("修复石", 10, isBound: true) },
    };

    protected override void Open()
    {
        Receive(Messages.Mailbox, new RoleMail
        {
            RoleMailValues =
            {
                MailWithGifts, new RoleMailValue { Id = 2, MailTitle = "[4]", ExpireDate = 1798600000, RoleExp = 5_000 },
                new RoleMailValue { Id = 3, MailTitle = "[9]", ExpireDate = 1798500000, Gem = 30, IsCheck = true },
                new RoleMailValue { Id = 4, MailTitle = "[0]", ExpireDate = 1798400000, IsCheck = true },
            },
        });
        Open<MailPanel>();
    }

    static RoleMailItemValue Gift(string name, int number, bool isBound = false)
    {
        // Searches items before equipment, so an item wins if both have the name. A name that
        // neither has throws here, not later in the panel.
        var item = Shipped.Data.itemTemplates.Concat(Shipped.Data.equipmentTemplates).First(item => item.name == name);
        return new() { ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNum = number, IsBinding = isBound };
    }
}

public sealed class Mail : Mails
{
    public override bool FollowsLanguage => false;

    protected override void Open()
    {
        base.Open();
        MailDialog.GetInstance().Show(MailWithGifts);
    }
}

/// <summary>An empty mailbox.</summary>
public sealed class NoMails : GameScene
{
    protected override void Open()
    {
        Receive(Messages.Mailbox, new RoleMail());
        Open<MailPanel>();
    }
}
