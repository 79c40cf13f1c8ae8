using Lantern.Game.Challenges;
using Lantern.Tests.World;
using Proto;

namespace Lantern.Tests.Challenges;

/// <summary>The server says what it has said before, or nothing at all. What the player sees is true all the same.</summary>
public sealed class SaidAgainTests : HeroOnStage
{
    [Fact]
    public void Who_meets_the_same_rivals_again_waits_for_others_as_long_as_before()
    {
        Open<ArenaSingleDialog>();
        for (var times = 0; times < 2; times++, Run(32))
        {
            Hear(Messages.JobArena, new ArenaSameJobRoleInfo { RefreshWaitDuring = 30 });
            Run(0.1);
            Assert.Contains("00:00:30", Scene.Texts());
        }
    }
}
