using Proto;

namespace Lantern.Game.Social;

/// <summary>One mail, in gold until it is read.</summary>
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

/// <summary>All mails. Their gifts are claimed one by one, or by themselves in turn.</summary>
public sealed class MailPanel : BasePanel
{
    const int BagIsFull = 2;

    readonly WatchedList<RoleMailValue> mails = MailManager.GetInstance().mails;
    readonly Watched<bool> isClaiming = new(false);

    protected override void OnShow() => Request(Messages.Mailbox);

    protected override void OnHide() => isClaiming.Value = false;

    void StartOrStop()
    {
        isClaiming.Value = !isClaiming.Value;
        ClaimNext();
    }

    /// <summary>
    /// What found no room in the bag comes first, as there may be some by now. Where there is none, the next gifts would find none either: that
    /// ends it.
    /// </summary>
    void ClaimNext(long last = 0)
    {
        if (!isClaiming.Value)
            return;
        var rest = mails.FirstOrDefault(static mail => mail.MailTitle == MailTitle.BagWasFull);
        var isFull = rest is not null && rest.Id == last;
        if (isFull)
            View<RequestTextDialog>().ShowFixedMsg(BagIsFull);
        var next = isFull ? null : rest ?? mails.FirstOrDefault(MailManager.HasGifts);
        isClaiming.Value = next is not null;
        if (next is null)
            return;
        MailManager.Claim(next);
        // A server that is far away needs a moment to say whether there is room.
        Later(next == rest ? 0.4f : 0.2f, () => ClaimNext(next.Id), this);
    }

    protected override Node Build() => Page("邮件",
        Scroll(Rows<RoleMailValue, MailRow>(136, "还没有邮件。奖励和装不下的战利品会寄到这里。").Shows(mails)),
        PrimaryButton(Text().Shows(isClaiming, static isOn => isOn ? "领取中..." : "一键领取"), StartOrStop)
            .ShownWhile(mails, static mails => mails.Any(MailManager.HasGifts)));
}
