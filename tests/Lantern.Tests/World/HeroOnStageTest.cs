/*
 * Starts the client without a server and puts a hero on a stage with monsters. The constructor
 * first sets the local role and its id, then EnterGame delivers the message with which a server
 * would admit him. Derived tests can call EnterGame again and use Hero and Rival as team members.
 */
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Rules.Data;
using Lantern.Tests.Net;
using Proto;

namespace Lantern.Tests.World;

/// <summary>Base class of tests with a hero who fights monsters. The test sends the messages of the server.</summary>
public abstract class HeroOnStageTest : NetTest
{
    protected const int OwnId = 1, OtherId = 2;

    protected HeroOnStageTest()
    {
        GameStart.StartGame();
        // Nobody keeps the source, so this task stays incomplete and whatever awaits the server
        // start goes on waiting.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = OwnId, MapIndex = 2 }));
        SyncUtils.GetInstance().SetRoleId(OwnId);
        EnterGame();
    }

    protected void EnterGame()
    {
        var place = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "竹林小径");
        Receive(Messages.JoinGame, new RoleJoinGameData
        {
            TeamData = new TeamData { LeaderId = OwnId, TeamMemberValues = { Hero } },
            MapData = new RoleMapData
            {
                MapIndex = place.index.Value,
                MobDamages = { new MobDamage { MobIndex = place.spawnDetail.turnValues[0].mobInfoValues[0].monsterTemplate.index.Value, MobLeftNum = 50 } }
            },
        });
        // Gives the client time to act on the message before the test continues.
        Run(3);
    }

    protected static TeamMemberValue Hero => new()
    {
        StateData = new RoleStateData { Id = OwnId, Name = "青松", JobId = 14, Level = 40, UnlockLevel = 5, Constitution = 90 }, SkillData = new(),
        RoleEquipmentData = new()
    };

    /// <summary>
    /// Copies both the member and its state, so the new id and name do not touch the hero's.
    /// </summary>
    protected static TeamMemberValue Rival => new(Hero) { StateData = new(Hero.StateData) { Id = OtherId, Name = "白露" } };
}
