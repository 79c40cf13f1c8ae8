using Lantern.Game.Social;
using Proto;

namespace Lantern.Tests.Social;

/// <summary>The server is far away, and says no more than it has to: all mails for each thing that is asked of one.</summary>
public sealed class SlowMailTests : HeadlessApp
{
    const string BagIsFull = "[5]";

    /// <summary>The first has been claimed in vain before.</summary>
    readonly List<RoleMailValue> letters =
        [new() { Id = 1, MailTitle = BagIsFull, Gem = 5, IsCheck = true }, new() { Id = 2, MailTitle = "gems", Gem = 50 }];

    public SlowMailTests()
    {
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        Open<MailPanel>();
        Answer();
        Scene.Click("一键领取");
        Run(4);
        Expect("领取中...");
    }

    [Fact]
    public void Each_claim_waits_for_its_answer()
    {
        // Something else has come by mail meanwhile.
        Answer();
        Answer();
        Run(4);
        letters.RemoveAt(0);
        Answer();
        Run(4);
        letters[0].IsCheck = true;
        Answer();
        Expect("领取中...");
        letters.Clear();
        Answer();
        Run(0.3);
        Assert.DoesNotContain("领取中...", Scene.Texts());
    }

    /// <summary>Or in a new letter.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void What_is_still_there_after_the_answer_found_no_room(int id)
    {
        for (var claim = 0; claim < 2; claim++)
        {
            Answer();
            Expect("领取中...");
            letters[0].Id += id - 1;
            Answer();
            Run(0.3);
        }
        Expect("一键领取", "背包已满");
    }

    [Fact]
    public void Without_an_answer_it_ends_and_says_so()
    {
        Run(1.1);
        Expect("一键领取", "服务器没有回应,请稍后再试。");
    }

    /// <summary>That there is no line to a server here is said as well.</summary>
    void Expect(string button, params string[] toldInPassing)
    {
        Assert.Contains(button, Scene.Texts());
        Assert.Equal(toldInPassing, View<RequestTextDialog>().Node.Texts().Where(static text => !text.Contains("连接")));
    }

    void Answer()
    {
        Hear(Messages.Mailbox, new RoleMail { RoleMailValues = { letters.Select(static letter => letter.Clone()) } });
        Run(0.04);
    }
}
