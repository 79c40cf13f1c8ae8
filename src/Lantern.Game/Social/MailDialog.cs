/*
 * Shows one mail with its gifts and lets the player claim or delete it. Show keeps the mail,
 * reports it as read if needed, and has ShowMail fill the view. Both buttons send the mail's id
 * and close the dialog. The dialog also watches the shared mail list and closes when its mail is
 * gone from there.
 */
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Shows the text of a mail and its gifts.</summary>
public sealed class MailDialog : BaseDialog<MailDialog>
{
    /// <summary>
    /// Starts as an empty mail, so the handler bound in SetUp has an id to compare even before the
    /// first Show.
    /// </summary>
    RoleMailValue mail = new();
    Label txTitle = null!;
    Label txContent = null!;
    RowList<Gain, GainRow> gifts = null!;
    Button btDelete = null!;

    public void Show(RoleMailValue mail)
    {
        this.mail = mail;
        if (!mail.IsCheck)
            Request(Messages.MailRead, mail.Id);
        Show(ShowMail);
    }

    protected override void SetUp() => MailManager.GetInstance().mails.Bind(this, mails =>
    {
        // Mails are compared by id, not by reference, because the server's answers replace the
        // whole list.
        if (!mails.Any(other => other.Id == mail.Id))
            Hide();
    });

    void ShowMail()
    {
        txTitle.Text = LanguageManager.GetInstance().GetTransWords(mail.MailTitle);
        txContent.Text = LanguageManager.GetInstance().GetTransWords(mail.MailContent);
        gifts.Show([
            .. Gain.Of(ObtainType.SpriteStone, mail.SpriteStones), .. Gain.Of(ObtainType.Gem, mail.Gem),
            .. Gain.Of(ObtainType.Exp, mail.RoleExp), .. Gain.Of(ObtainType.SoulExp, mail.Soul),
            .. mail.RoleMailItemValue.Select(static gift => Gain.Of(gift.ItemIndex, gift.ItemType, gift.ItemNum, gift.IsBinding))]);
        // The count is checked because All is true for an empty list. Without it, a mail that has
        // no items would get the delete button.
        btDelete.Node.Active = mail.RoleMailItemValue.Count > 0 && mail.RoleMailItemValue.All(IsCommon);
    }

    /// <summary>Returns whether a gift is common enough to be deleted together with its mail.</summary>
    static bool IsCommon(RoleMailItemValue gift) => DataTemplate.Shipped.FindItem(gift.ItemIndex, gift.ItemType)?.rarity < Rarity.Legend;

    void RequestAndHide(IRequest<Int64Data> request)
    {
        Request(request, mail.Id);
        Hide();
    }

    protected override Node Build() => Window("",
        Scroll(Column(txContent = Text(), gifts = Rows<Gain, GainRow>(Column()))),
        Row(btDelete = Button("删除", () => RequestAndHide(Messages.MailRemoval)), PrimaryButton("领取", () => RequestAndHide(Messages.MailClaim))))
        .With(out txTitle, out _);
}
