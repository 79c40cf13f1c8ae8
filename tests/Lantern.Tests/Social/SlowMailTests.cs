using Lantern.Game.Social;
using Proto;

namespace Lantern.Tests.Social;

/// <summary>The server is far away.</summary>
public sealed class SlowMailTests : HeadlessApp
{
    static readonly RoleMailValue gems = new() { Id = 2, MailTitle = "gems", Gem = 50 };

    [Fact]
    public void Only_what_finds_no_room_now_ends_claiming_by_itself()
    {
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        Open<MailPanel>();
        Show(Rest(1), gems);
        Scene.Click("一键领取");
        Run(4);
        Expect("领取中...");
        Show(gems);
        Run(4);
        Expect("领取中...");
        // A server may send what still finds no room in a new letter each time.
        Show(gems, Rest(3));
        Run(0.3);
        Expect("一键领取", "背包已满");
    }

    /// <summary>That there is no line to a server here is said as well.</summary>
    void Expect(string button, params string[] toldInPassing)
    {
        Assert.Contains(button, Scene.Texts());
        Assert.Equal(toldInPassing, View<RequestTextDialog>().Node.Texts().Where(static text => !text.Contains("连接")));
    }

    void Show(params RoleMailValue[] letters) => Hear(Messages.Mailbox, new RoleMail { RoleMailValues = { letters } });

    static RoleMailValue Rest(int id) => new() { Id = id, MailTitle = "[5]", Gem = 5 };
}
