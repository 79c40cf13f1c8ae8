using Lantern.Game.Social;
using Proto;

namespace Lantern.Tests.Social;

/// <summary>Tests claiming mails with a slow server.</summary>
public sealed class SlowMailTests : HeadlessApp
{
    static readonly RoleMailValue gemMail = new() { Id = 2, MailTitle = "gems", Gem = 50 };

    public SlowMailTests()
    {
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
    }

    [Fact]
    public void Gifts_are_shown_above_the_mails_however_long_the_claiming_takes()
    {
        UiRoot.GetInstance().ShowStage(0);
        Open<MailPanel>();
        Show(gemMail);
        Receive(Messages.Inventory, new RoleInventoryData());
        Scene.Click("一键领取");
        Run(4);
        Receive(Messages.Inventory, new RoleInventoryData { Gem = 50 });
        Run(0.1);
        Assert.Contains("+50", UiRoot.GetInstance().Notices.Texts());
    }

    [Fact]
    public void Claiming_all_mails_only_stops_for_a_new_mail_about_a_full_bag()
    {
        Open<MailPanel>();
        Show(OverflowMail(1), gemMail);
        Scene.Click("一键领取");
        Run(4);
        Expect("领取中...");
        Show(gemMail);
        Run(4);
        Expect("领取中...");
        // A server may create a new mail each time for what doesn't fit into the bag.
        Show(gemMail, OverflowMail(3));
        Run(0.3);
        Expect("一键领取", "背包已满");
    }

    /// <summary>Checks the button and the toasts, except those about the missing connection.</summary>
    void Expect(string button, params string[] toasts)
    {
        Assert.Contains(button, Scene.Texts());
        Assert.Equal(toasts, View<RequestTextDialog>().Node.Texts().Where(static text => !text.Contains("连接")));
    }

    void Show(params RoleMailValue[] mails) => Receive(Messages.Mailbox, new RoleMail { RoleMailValues = { mails } });

    static RoleMailValue OverflowMail(int id) => new() { Id = id, MailTitle = "[5]", Gem = 5 };
}
