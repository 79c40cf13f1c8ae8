using Proto;

namespace Lantern.Game.Social;

/// <summary>Row of a mail. The envelope is golden until the mail has been read.</summary>
sealed class MailRow : ListRow<RoleMailValue>
{
    ItemSlot envelope = null!;
    Label txTitle = null!;
    Label txExpire = null!;
    Button btObtain = null!;

    protected override void Show(RoleMailValue mail)
    {
        envelope.Color = mail.IsCheck ? Theme.MutedPaper : Theme.Gold;
        txTitle.Text = LanguageManager.GetInstance().GetTransWords(mail.MailTitle);
        txExpire.Text = $"{Word("过期时间")}{Colon}{TimeUtils.GetInstance().GetDateTime(mail.ExpireDate * 1000):g}";
        btObtain.Node.Active = MailManager.HasGifts(mail);
    }

    protected override Node Build() => Button(Row(
        envelope = ItemSlot(104, "envelope"),
        Column(txTitle = Text("", 30).Bold(), txExpire = Muted("", 24)).Spacing(4).GrowX(),
        btObtain = Button("领取", () => MailManager.Claim(Item)).Width(170)).Padding(16), () => View<MailDialog>().Show(Item));
}

/// <summary>Lists the mails. Their gifts can be claimed one by one, or all with a single button.</summary>
public sealed class MailPanel : BasePanel
{
    const int BagIsFullMessage = 2;

    readonly WatchedList<RoleMailValue> mails = MailManager.GetInstance().mails;
    readonly Watched<bool> isClaiming = new(false);

    /// <summary>Ids of mails with items that didn't fit into the bag: those that were there when claiming began, and those tried since.</summary>
    readonly HashSet<long> oldOverflowMails = [], triedOverflowMails = [];

    Button btClaimAll = null!;

    IEnumerable<RoleMailValue> OverflowMails => mails.Where(static mail => mail.MailTitle == MailTitle.BagWasFull);

    protected override void OnShow() => Request(Messages.Mailbox);

    protected override void OnHide() => isClaiming.Value = false;

    void StartOrStop()
    {
        isClaiming.Value = !isClaiming.Value;
        // Another tap does the opposite, and the player may have tapped twice.
        btClaimAll.IgnoreFurtherTaps();
        triedOverflowMails.Clear();
        oldOverflowMails.Clear();
        oldOverflowMails.UnionWith(OverflowMails.Select(static mail => mail.Id));
        ClaimNext();
    }

    /// <summary>
    /// Claims one mail with gifts after the other, until none is left. Mails with items that didn't fit into the bag are only tried once
    /// more, as there may be free slots now. A new mail of this kind means that the bag is full, and ends the claiming.
    /// </summary>
    void ClaimNext()
    {
        if (!isClaiming.Value)
            return;
        RoleMailValue? next = null;
        if (OverflowMails.Any(mail => !oldOverflowMails.Contains(mail.Id)))
            View<RequestTextDialog>().ShowFixedMsg(BagIsFullMessage);
        else
            next = OverflowMails.FirstOrDefault(mail => triedOverflowMails.Add(mail.Id))
                ?? mails.FirstOrDefault(mail => MailManager.HasGifts(mail) && !triedOverflowMails.Contains(mail.Id));
        isClaiming.Value = next is not null;
        if (next is null)
            return;
        ObtainDialog.GetInstance().MarkNextAsFromPlayer();
        MailManager.Claim(next);
        Later(0.2f, ClaimNext, this);
    }

    protected override Node Build() => Page("邮件",
        Scroll(Rows<RoleMailValue, MailRow>(136, "还没有邮件。奖励和装不下的战利品会寄到这里。").Shows(mails)),
        btClaimAll = PrimaryButton(Text().Shows(isClaiming, static isOn => isOn ? "领取中..." : "一键领取"), StartOrStop)
            .ShownWhile(mails, static mails => mails.Any(MailManager.HasGifts)));
}
