/*
 * Tests the gate list, the party options and the checks before a start without any server: Receive
 * plays its messages into the game. The constructor signs in a hero, delivers five gates and opens
 * the dialog. Each test then sends its own AnotherWorld message and runs the game for a moment,
 * because the screen follows the data only while frames pass. Info and Gate build the smallest
 * messages the lobby needs.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Tests.Challenges;

/// <summary>Tests the lobby of Another World, in which a party chooses a gate.</summary>
public sealed class AnotherWorldLobbyTests : HeadlessApp
{
    const int OwnId = 1;

    public AnotherWorldLobbyTests()
    {
        GameStart.StartGame();
        // A task that doesn't complete, so whatever waits for the server's start keeps waiting and
        // only the received messages count.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData
        {
            Id = OwnId, Name = "青松", JobId = 14, Level = 50, UnlockLevel = 50
        }));
        SyncUtils.GetInstance().SetRoleId(OwnId);
        // The gates come unsorted: four of difficulty 4 and one of 7. From the texts expected
        // below, status 0 is free, 1 is being fought and 2 is beaten.
        Receive(Messages.AnotherWorldChallenges, new AnotherWorldChallengeList
        {
            AnotherWorldChallengeValues = { Gate(3, 4, 0), Gate(1, 4, 2), Gate(2, 4, 1), Gate(4, 4, 0), Gate(5, 7, 2) },
        });
        Open<AnotherWorldDialog>();
        Run(0.1);
    }

    [Fact]
    public void Free_gates_are_listed_first_and_beaten_ones_arent_counted()
    {
        Receive(Messages.AnotherWorld, Info());
        Run(0.1);
        // Gates 2, 3 and 4 remain. Gates 1 and 5 are beaten, and difficulty makes no difference to
        // the count.
        Assert.Equal(3, AnotherWorldManager.GetInstance().unbeatenGates.Value);
        Scene.Click("<color=#FFAA00>★★★★</color>");
        Run(0.1);
        // Only difficulty 4 is shown, so the beaten gate of difficulty 7 is absent and the order
        // is free, free, fought, beaten.
        Assert.Equal(["空闲", "空闲", "<color=#f33>挑战中</color>", "<color=#f33>已击杀</color>"],
            Scene.Texts().Where(static text => text == "空闲" || text.Contains("挑战中") || text.Contains("已击杀")));
        Assert.Equal(8, Scene.Texts().Count(static text => text == "<color=#f33>x0</color>"));
        // Up to 4 the stars are orange. Above that they turn red and count from one again, so 7
        // gives three, and 12 stops at five. For 0 the slice cuts off the 15 characters of the
        // opening tag and the 8 of the closing one, which leaves no star.
        Assert.Equal(("", "<color=#FFAA00>★★★★</color>", "<color=#FF0000>★★★</color>", "<color=#FF0000>★★★★★</color>"), (
            AnotherWorldManager.NumberToStar(0)[15..^8], AnotherWorldManager.NumberToStar(4), AnotherWorldManager.NumberToStar(7),
            AnotherWorldManager.NumberToStar(12)));
    }

    [Fact]
    public void The_lobby_closes_when_another_member_begins_the_fight()
    {
        Receive(Messages.AnotherWorld, Info());
        Run(0.1);
        // A choice is opened on top of the lobby, since both have to close when the fight begins.
        View<TextChooseDialog>().Create().AddItems(["★"]).Show();
        Assert.True(View<TextChooseDialog>().IsShown);
        Receive(Messages.JoinGame, new RoleJoinGameData { MapData = new() });
        Receive(Messages.AnotherWorldBattle, new MPBInfo
        {
            BattleId = 8, FilterType = 1, FilterParams = { DataTemplate.Shipped.anotherWorldMonsterTemplates.First().index.Value },
            TeamMemberValues =
            {
                new TeamMemberValue { StateData = new() { Id = OwnId, JobId = 14, Level = 50 }, SkillData = new(), RoleEquipmentData = new() },
            }
        });
        Run(2);
        Assert.False(View<TextChooseDialog>().IsShown || View<AnotherWorldDialog>().IsShown);
    }

    [Fact]
    public void The_option_to_bring_party_members_appears_when_a_player_joins_the_party()
    {
        // Without team information the hero is alone, and there is nobody to bring along.
        Receive(Messages.AnotherWorld, new AnotherWorldInfo { MineInfo = new() });
        Run(0.1);
        Assert.DoesNotContain("带上队友", Scene.Texts());
        Receive(Messages.Team, new TeamData { TeamMemberValues = { Member(OwnId), Member(2) } });
        Run(0.1);
        Assert.Contains("带上队友", Scene.Texts());
    }

    /// <summary>
    /// The limits belong to one companion, and the chosen difficulty is 4. A minimum of 5 or a
    /// maximum of 3 therefore stops the start, and so does having no challenges left. The second
    /// and third rows have none left either, yet name the difficulty, so that reason goes first.
    /// Two companions make a party of three, which is too small. Null means that nothing prevents
    /// the start.
    /// </summary>
    [Theory]
    [InlineData(1, 9, 5, 3, null)]
    [InlineData(5, 3, 0, 3, "小满\n最低挑战难度:<color=#FF0000>★</color>")]
    [InlineData(1, 3, 0, 3, "小满\n最高挑战难度:<color=#FFAA00>★★★</color>")]
    [InlineData(1, 4, 0, 3, "小满\n挑战次数不足")]
    [InlineData(1, 9, 5, 2, "人数不足")]
    public void The_lobby_names_the_member_who_prevents_the_start_and_the_reason(int min, int max, int challenges, int companions, string? obstacle)
    {
        var info = Info();
        // Info already contains the own hero, so these are added to it: three companions make four
        // members. Only the second one gets the limits and a name; the others have no base info,
        // which the lobby must endure.
        info.TeamInfo.RoleInfos.Add(Enumerable.Range(0, companions).Select(index => new AnotherWorldRoleInfo
        {
            RoleId = 5 + index, MinChallengeLevel = index == 1 ? min : 1, UnlockLevel = index == 1 ? max : 9, ChallengeTimes = index == 1 ? challenges : 5,
            RoleBaseInfo = index == 1 ? new() { RoleName = "小满", RoleJobIndex = 3 } : null,
        }));
        Receive(Messages.AnotherWorld, info);
        Run(0.1);
        // A party that is too small is told so without a click, so the buttons are tried only with
        // a full one.
        if (companions == 3)
        {
            Scene.Click("开始挑战");
            Assert.Contains("未选中挑战对象", Scene.Texts());
            Scene.Click("<color=#FFAA00>★★★★</color>");
            Run(0.1);
            Scene.Click("无面判官");
            // The chosen gate stays selected while the player views another difficulty.
            Scene.Click("<color=#FF0000>★★★</color>");
            Run(4);
            Scene.Click("开始挑战");
        }
        // Takes the last matching text, or null if there is none, which is what the first row
        // expects.
        Assert.Equal(obstacle, Scene.Texts().LastOrDefault(static text => text.StartsWith("小满\n") || text == "人数不足"));
    }

    static TeamMemberValue Member(long id) => new() { StateData = new() { Id = id } };

    /// <summary>
    /// The own entry is used both as MineInfo and as the first team member, so a change to one
    /// shows in the other.
    /// </summary>
    static AnotherWorldInfo Info()
    {
        var mine = new AnotherWorldRoleInfo
        {
            RoleId = OwnId, ChallengeTimes = 5, RewardTimes = 2, MinChallengeLevel = 1, UnlockLevel = 9,
            RoleBaseInfo = new() { RoleId = OwnId, RoleName = "青松", RoleJobIndex = 14 }
        };
        return new() { MineInfo = mine, TeamInfo = new() { RoleInfos = { mine } } };
    }

    static AnotherWorldChallenge Gate(long id, int difficulty, int status) =>
        new() { AnotherWorldChallengeId = id, Index = 1, DifficultLevel = difficulty, Status = status };
}
