using Lantern.Game.Hud;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>In the game.</summary>
public sealed class FirstSteps : AccountScene
{
    protected override void Open()
    {
        var hero = Role(1, "青松", 14, 25, 19).StateData;
        (hero.Exp, hero.SoulExp) = (72_480, 3_205);
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(hero));
        Hear(Messages.NewMails, new Int32Data { Value = 3 });
        View<InGamePanel>().Show(new RoleJoinGameData
        {
            MapData = new RoleMapData { MapIndex = 56 },
            TeamData = new TeamData { TeamMemberValues = { new TeamMemberValue { StateData = hero }, new TeamMemberValue { StateData = Role(2, "小满", 5, 18, 12).StateData } } },
        });
    }
}
