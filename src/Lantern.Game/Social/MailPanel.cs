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

/// <summary>All mails. Their gifts are claimed one by one, or by themselves in turn, each once the server has answered for the last.</summary>
public sealed class MailPanel : BasePanel
{
    /// <summary>In seconds, between an answer and the next claim, and until an answer.</summary>
    const float Pause = 0.2f, Patience = 5;

    readonly WatchedList<RoleMailValue> mails = MailManager.GetInstance().mails;
    readonly Watched<bool> isClaiming = new(false);

    /// <summary>The one that the server has been asked for; 0 while it isn't its turn.</summary>
    long claimedId;
    int answers;
    int leftBefore;
    bool wasRefused;

    /// <summary>What found no room in the bag.</summary>
    IEnumerable<RoleMailValue> Left => mails.Where(static mail => mail.MailTitle == MailTitle.BagWasFull);

    protected override void SetUp() => mails.Bind(this, _ => HearAnswer());

    protected override void OnShow() => Request(Messages.Mailbox);

    protected override void OnHide() => isClaiming.Value = false;

    void StartOrStop()
    {
        (isClaiming.Value, wasRefused) = (!isClaiming.Value, false);
        ClaimNext();
    }

    /// <summary>What found no room comes first, as there may be some by now.</summary>
    void ClaimNext()
    {
        if (!isClaiming.Value)
            return;
        var next = Left.FirstOrDefault() ?? mails.FirstOrDefault(MailManager.HasGifts);
        isClaiming.Value = next is not null;
        if (next is null)
            return;
        (claimedId, answers) = (next.Id, 0);
        leftBefore = next.MailTitle == MailTitle.BagWasFull ? Left.Count() : int.MaxValue;
        MailManager.Claim(next);
        Later(Patience, () => End("服务器没有回应,请稍后再试。"), this);
    }

    /// <summary>
    /// The server shows all mails once for the reading and once for the claim. What is still there then, or in another letter, found no room,
    /// and the next gifts would find none either. It is claimed twice before that is believed: an older answer may have been on its way.
    /// </summary>
    void HearAnswer()
    {
        if (!isClaiming.Value || claimedId == 0)
            return;
        var claimed = mails.FirstOrDefault(mail => mail.Id == claimedId);
        if (claimed is { IsCheck: true })
            answers++;
        if (claimed is not null && answers < 2)
            return;
        claimedId = 0;
        var isRefused = claimed is not null || Left.Count() >= leftBefore;
        if (isRefused && wasRefused)
            End("背包已满");
        wasRefused = isRefused;
        Later(Pause, ClaimNext, this);
    }

    void End(Phrase why)
    {
        if (!isClaiming.Value)
            return;
        isClaiming.Value = false;
        Toast(why);
    }

    protected override Node Build() => Page("邮件",
        Scroll(Rows<RoleMailValue, MailRow>(136, "还没有邮件。奖励和装不下的战利品会寄到这里。").Shows(mails)),
        PrimaryButton(Text().Shows(isClaiming, static isOn => isOn ? "领取中..." : "一键领取"), StartOrStop)
            .ShownWhile(mails, static mails => mails.Any(MailManager.HasGifts)));
}
