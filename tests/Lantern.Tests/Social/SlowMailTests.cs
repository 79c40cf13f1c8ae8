using Lantern.Game.Social;
using Proto;

namespace Lantern.Tests.Social;

/// <summary>The server is far away.</summary>
public sealed class SlowMailTests : HeadlessApp
{
    [Fact]
    public void Whether_the_bag_has_room_takes_a_moment_to_hear()
    {
        GameStart.StartGame();
        Open<MailPanel>();
        var letter = new RoleMailValue { Id = 1, Gem = 50 };
        Hear(Messages.Mailbox, new RoleMail { RoleMailValues = { letter, new RoleMailValue(letter) { Id = 2, MailTitle = "[5]" } } });
        Scene.Click("一键领取");
        Run(0.3);
        Hear(Messages.Mailbox, new RoleMail { RoleMailValues = { letter } });
        Run(0.3);
        Assert.Contains("领取中...", Scene.Texts());
    }
}
