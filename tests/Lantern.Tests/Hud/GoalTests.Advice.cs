using Lantern.Game.Hud;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data.World;
using Lantern.Rules.Social;
using Proto;

namespace Lantern.Tests.Hud;

/// <summary>Whether a good friend would say so.</summary>
public sealed partial class GoalTests
{
    /// <summary>A tap tells what it will be.</summary>
    [Fact]
    public void What_has_to_be_waited_for_does_not_look_like_something_to_do()
    {
        Enter(4, 11, 0, 40);
        Assert.Equal(("以静制动", "等级 4/5"), (Goals.GetInstance().next.Value?.Name, Goals.GetInstance().next.Value?.Note));
        Assert.DoesNotContain(Scene.Shown<QuietRow>().Single().Node.Shown<Image>(), static image => image.Sprite == Icons.Get("chevron-right"));
        Scene.Click("以静制动");
        Assert.True(View<SkillDetailDialog>().IsShown);
    }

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
