using Lantern.Game.World;
using Lantern.Rules.Data.World;
using Lantern.Rules.Social;
using Proto;

namespace Lantern.Tests.Hud;

/// <summary>Whether a good friend would say so.</summary>
public sealed partial class GoalTests
{
    /// <summary>Both are as good for a party of four: it goes where more comes in while the player sleeps.</summary>
    [Theory]
    [InlineData(4, "老槐树")]
    [InlineData(8, "狼啸谷")]
    public void Of_places_that_are_as_good_he_is_sent_to_the_better_bed(int level, string place)
    {
        Enter(level, level + 4, 0, 60);
        Hear(Messages.Team, new TeamData
        {
            Version = 1, LeaderId = 1, TeamMemberValues =
            {
                Enumerable.Range(1, PartyRules.MostMembers).Select(id => new TeamMemberValue
                    { StateData = new RoleStateData { Id = id, JobId = 14, Level = level }, SkillData = new(), RoleEquipmentData = new() }),
            },
        });
        Assert.Equal(place, HuntGuide.GetInstance().FindHunt(world.GetMapNodeTemplate(MapNodeTemplate.First)!).name);
    }
}
