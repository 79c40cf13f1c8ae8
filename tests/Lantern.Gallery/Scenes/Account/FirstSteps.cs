/*
 * Makes a hero of level 25 the current role, lets it join a map as if the server had answered, and
 * then opens the in-game panel.
 */
using Lantern.Game.Hud;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>The village in which every player begins.</summary>
public sealed class FirstSteps : GameScene
{
    protected override void Open()
    {
        var hero = Role(1, "青松", 14, 25, 19).StateData;
        (hero.Exp, hero.SoulExp) = (72_480, 3_205);
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(hero));
        SyncUtils.GetInstance().SetRoleId(hero.Id);
        Receive(Messages.NewMails, new Int32Data { Value = 3 });
        // The team holds the same state object as the local role, so id, level and experience
        // agree in both places.
        Receive(Messages.JoinGame, new RoleJoinGameData
        {
            MapData = new RoleMapData { MapIndex = 56 },
            TeamData = new TeamData { TeamMemberValues = { new TeamMemberValue { StateData = hero } } },
        });
        Open<InGamePanel>();
    }
}
