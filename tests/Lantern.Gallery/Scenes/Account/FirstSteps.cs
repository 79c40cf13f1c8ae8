using Lantern.Game.Hud;
using Proto;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>In the game.</summary>
public sealed class FirstSteps : AccountScene
{
    protected override void Open() => View<InGamePanel>().Show(new RoleJoinGameData
    {
        MapData = new RoleMapData { MapIndex = 56 },
        TeamData = new TeamData { TeamMemberValues = { new TeamMemberValue { StateData = Role(1, "青松", 14, 25, 19).StateData }, new TeamMemberValue { StateData = Role(2, "小满", 5, 18, 12).StateData } } },
    });
}
