/*
 * Feeds player lists, party changes and map changes to a headless game as if the server had sent
 * them, then compares the names and pets on the stage. The constructor starts the game as role 1
 * in village 56, and each test goes on from there. Messages enter through Receive, time passes
 * with Run, and VisibleNames joins the names of the players shown at that moment, ordered by role
 * id, so that one string comparison covers them.
 */
using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Tests.World;

/// <summary>Tests which other players are visible in a village.</summary>
public sealed class OtherPlayerTests : HeadlessApp
{
    const int OwnId = 1, Village = 56;

    static readonly int pet = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece is { petModules.Count: > 0 }).index.Value;

    public OtherPlayerTests()
    {
        GameStart.StartGame();
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = OwnId, MapIndex = Village }));
        SyncUtils.GetInstance().SetRoleId(OwnId);
        Arrive(Village);
    }

    static string VisibleNames =>
        string.Join(" ", OtherPlayerManager.GetInstance().ShownPlayers.OrderBy(static other => other.Key).Select(static other => other.Value.Name));

    [Fact]
    public void Other_players_appear_move_and_disappear_as_the_server_says()
    {
        // The list contains the player's own role too. It must be left out by its id, so two of
        // the three names remain.
        ReceivePlayers(Player(OwnId, "青松"), Player(2, "白露", pet), Player(3, "老张"));
        Assert.Equal("白露 老张", VisibleNames);
        var shownPet = Assert.Single(PetManager.GetInstance().Pets);
        // Joining and leaving the party doesn't replace the other player's pet.
        Receive(Messages.Team, Team(1, OwnId, 2));
        Receive(Messages.Team, Team(2, OwnId));
        Assert.Same(shownPet, Assert.Single(PetManager.GetInstance().Pets));
        // Player 3 is missing from this list and must go, 4 is new, and 5 stays invisible because
        // of its job 9999.
        ReceivePlayers(Player(2, "白露", pet, x: 4), Player(4, "阿辰"), Player(5, "谁", job: 9999));
        Run(6);
        Assert.Equal("白露 阿辰", VisibleNames);
        Assert.Equal(4, OtherPlayerManager.GetInstance().ShownPlayers[2].Position.X);
        // The pet follows its owner from x = 0 to x = 4 and only has to end up within a distance
        // of 1, whereas the player must stand exactly at 4.
        Assert.InRange(Vector2.Distance(new(4, 0), shownPet.GetPosition()), 0, 1);
        ReceivePlayers();
        Assert.Equal("", VisibleNames);
        Assert.Empty(PetManager.GetInstance().Pets);
    }

    [Fact]
    public void Other_players_are_hidden_in_places_with_monsters_and_if_they_are_elsewhere()
    {
        var mob = new MobDamage
        {
            MobIndex = DataTemplate.Shipped.monsterTemplates.First(static monster => monster.index.Value > 0).index.Value, MobLeftNum = 1
        };
        ReceivePlayers(Player(2, "白露", pet), Player(3, "老张", place: Village));
        Arrive(2, mob);
        Assert.Equal("", VisibleNames);
        ReceivePlayers(Player(2, "白露", pet), Player(3, "老张", place: Village), Player(4, "阿辰", place: 2));
        Assert.Equal("", VisibleNames);
        // Player 2 with place 0 and player 3 with the village's index both appear, while player 4
        // is left out because of its place 2.
        Arrive(Village);
        Assert.Equal("白露 老张", VisibleNames);

        // The players of the next place are already known while the curtain closes.
        Receive(Messages.MapChange, new RoleMapData { MapIndex = 2 });
        ReceivePlayers(Player(4, "阿辰", place: 2));
        Assert.Equal("白露 老张", VisibleNames);
        Run(1);
        Assert.Equal("阿辰", VisibleNames);
        RoleInGame.GetInstance().Leave();
        Assert.Equal("", VisibleNames);
        Assert.Equal(0, OtherPlayerManager.GetInstance().GetOtherPlayerDataVersion());
    }

    static OtherPlayerValue Player(long id, string name, int pet = 0, float x = 0, int place = 0, int job = 14) =>
        new() { RoleId = id, RoleName = name, RoleJobId = job, RolePetIndex = pet, PositionX = x, MapIndex = place };

    static TeamData Team(long version, params int[] members) => new()
    {
        Version = version,
        TeamMemberValues =
        {
            members.Select(static id => new TeamMemberValue { StateData = new() { Id = id, JobId = 14 }, SkillData = new(), RoleEquipmentData = new() }),
        },
    };

    static void Arrive(int place, params MobDamage[] mobs) =>
        TeamManager.GetInstance().TeamChangeMap(new RoleMapData { MapIndex = place, MobDamages = { mobs } });

    /// <summary>
    /// Every list has version 7, yet the tests expect it to replace the one before.
    /// </summary>
    static void ReceivePlayers(params OtherPlayerValue[] players) =>
        Receive(Messages.OtherPlayers, new OtherPlayerData { Version = 7, OtherPlayerValues = { players } });
}
