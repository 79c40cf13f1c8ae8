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

    /// <summary>Letters with what had found no room before all were claimed, and those of this kind that have been tried since.</summary>
    readonly HashSet<long> oldRests = [], triedRests = [];

    IEnumerable<RoleMailValue> Rests => mails.Where(static mail => mail.MailTitle == MailTitle.BagWasFull);

    protected override void OnShow() => Request(Messages.Mailbox);

    protected override void OnHide() => isClaiming.Value = false;

    void StartOrStop()
    {
        isClaiming.Value = !isClaiming.Value;
        triedRests.Clear();
        oldRests.Clear();
        oldRests.UnionWith(Rests.Select(static mail => mail.Id));
        ClaimNext();
    }

    /// <summary>
    /// Each is claimed until the server shows all without it, however long that takes. What found no room is tried once more, as there may be some by
    /// now. That there is none is only certain when a new letter of this kind has come: the next gifts would find none either, and that ends it.
    /// </summary>
    void ClaimNext()
    {
        if (!isClaiming.Value)
            return;
        RoleMailValue? next = null;
        if (Rests.Any(mail => !oldRests.Contains(mail.Id)))
            View<RequestTextDialog>().ShowFixedMsg(BagIsFull);
        else
            next = Rests.FirstOrDefault(mail => triedRests.Add(mail.Id))
                ?? mails.FirstOrDefault(mail => MailManager.HasGifts(mail) && !triedRests.Contains(mail.Id));
        isClaiming.Value = next is not null;
        if (next is null)
            return;
        MailManager.Claim(next);
        Later(0.2f, ClaimNext, this);
    }

    protected override Node Build() => Page("邮件",
        Scroll(Rows<RoleMailValue, MailRow>(136, "还没有邮件。奖励和装不下的战利品会寄到这里。").Shows(mails)),
        PrimaryButton(Text().Shows(isClaiming, static isOn => isOn ? "领取中..." : "一键领取"), StartOrStop)
            .ShownWhile(mails, static mails => mails.Any(MailManager.HasGifts)));
}
