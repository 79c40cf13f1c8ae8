/*
 * Tests the dialogs for choosing, matching and automatically running dungeons, without a server.
 * OpenCave starts the game with a hero of a given level and opens the dialog of one dungeon. Each
 * test then plays the server's part by handing messages to Receive and checks which texts and
 * buttons the scene shows. The order of these messages matters in several tests, because details
 * can arrive for a dungeon other than the one in question.
 */
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Social;
using Proto;

namespace Lantern.Tests.World;

public sealed class DungeonLobbyTests : HeadlessApp
{
    /// <summary>
    /// The dungeon has level 8. A hero of level 5 is three levels below it and sees red, one of
    /// level 6 is two below and doesn't.
    /// </summary>
    [Theory]
    [InlineData(5, "<color=#f33>Lv.8</color> 黑山地牢")]
    [InlineData(6, "Lv.8 黑山地牢")]
    public void The_dungeon_title_shows_the_level_in_red_for_heroes_far_below_it(int level, string title)
    {
        OpenCave(level);
        Assert.Contains(title, Scene.Texts());
    }

    [Fact]
    public void Details_of_another_dungeon_dont_change_the_open_dungeon_dialog()
    {
        // The first message belongs to the open dungeon and offers the start. The second has index
        // 0, and the button must survive it.
        foreach (var index in (int[])[OpenCave(16).index.Value, 0])
            Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = index, LeftTimes = 3, MaxTimes = 3 });
        Assert.Contains("开始挑战", Scene.Texts());
    }

    /// <summary>
    /// The required level is 8, so 7 is just too low and 8 just enough.
    /// </summary>
    [Theory]
    [InlineData(7, false)]
    [InlineData(8, true)]
    public void Tapping_a_dungeon_in_the_list_opens_it_only_with_the_required_soul_level(int level, bool isOpen)
    {
        var cave = OpenCave(level);
        // OpenCave has opened this dialog already. Without hiding it, IsShown would be true
        // whether or not the tap has worked.
        View<DungeonDialog>().Hide();
        View<DungeonListDialog>().Show();
        Receive(Messages.Dungeons, new RoleDungeonInfo { RoleDungeonValues = { new RoleDungeonValue { DungeonIndex = cave.index.Value } } });
        Run(0.1);
        // One dungeon was sent, so there must be exactly one row to tap.
        Assert.Single(Scene.Shown<FightRow>()).Node.GetComponent<Button>()!.Click();
        Assert.Equal(isOpen, View<DungeonDialog>().IsShown);
    }

    [Fact]
    public void The_dungeon_list_highlights_the_dungeon_that_the_player_is_matching_for()
    {
        // The same index goes into the message below as the matching target of every row. The rows
        // differ only in their own index, so just the one that equals the target may be
        // highlighted.
        var cave = OpenCave(8).index.Value;
        View<DungeonDialog>().Hide();
        View<DungeonListDialog>().Show();
        Receive(Messages.Dungeons, new RoleDungeonInfo
        {
            RoleDungeonValues =
            {
                DataTemplate.Shipped.dungeonTemplates.Select(dungeon => new RoleDungeonValue
                    { DungeonIndex = dungeon.index.Value, MatchRoleNumber = 1, MatchTargetDungeonIndex = cave }),
            },
        });
        Run(0.1);
        Assert.Equal("黑山地牢", Assert.Single(Scene.Shown<FightRow>(), static row => row.Item.IsChosen).Item.Name);
    }

    /// <summary>The server then answers which requirement is missing.</summary>
    [Fact]
    public void A_locked_difficulty_can_be_selected_and_requested()
    {
        var cave = OpenCave(30);
        Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = cave.index.Value, LeftTimes = 3, MaxTimes = 3 });
        // At level 30 this difficulty is still locked, but choosing it must not take the start
        // button away.
        Scene.Click("大师");
        Assert.Contains("开始挑战", Scene.Texts());
    }

    [Fact]
    public void The_difficulty_can_be_changed_once_an_unfinished_run_is_out_of_time()
    {
        var cave = OpenCave(30);
        // Two seconds remain of the unfinished run, and as long as it can be continued, its
        // difficulty is fixed.
        Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = cave.index.Value, LeftTimes = 3, MaxTimes = 3, DungeonLeftDuring = 2 });
        Assert.False(IsOffered("困难"));
        // Four seconds are more than the remaining two. No new message arrives, so the dialog has
        // to notice the end by itself.
        Run(4);
        Assert.True(IsOffered("困难"));
        Assert.Contains("开始挑战", Scene.Texts());

        // Finds the one button that bears this text; Interactable tells whether it can be chosen.
        bool IsOffered(string difficulty) => Scene.Shown<Button>().Single(button => button.Node.Texts().Contains(difficulty)).Interactable;
    }

    /// <summary>After a restart, the difficulty of the run is unknown.</summary>
    [Fact]
    public void No_difficulty_looks_chosen_if_that_of_the_unfinished_run_is_unknown()
    {
        var cave = OpenCave(30);
        // The message names no difficulty, and the run has a minute left, so it doesn't expire
        // during the test.
        Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = cave.index.Value, MaxTimes = 3, DungeonLeftDuring = 60 });
        Run(0.5);
        // Collects the tints of the difficulty buttons. A single distinct tint means that none of
        // them stands out.
        Assert.Single(Scene.Shown<Button>().Where(static button => DungeonInfoManager.Difficulties.Any(button.Node.Texts().Contains))
            .Select(static button => button.Node.Pose.Tint).Distinct());
    }

    [Fact]
    public void A_dungeon_attempt_can_be_bought_during_a_fight()
    {
        var cave = OpenCave(30);
        // A special action that is true for the whole test makes the game believe that the hero is
        // busy, as in a fight.
        GameUtil.GetInstance().AddSpecialAction(static () => true);
        // LeftTimes is left at 0 while one reset remains, which is the case in which an attempt is
        // offered for sale.
        Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = cave.index.Value, LeftResetTimes = 1, MaxTimes = 3 });
        Scene.Click("重置");
        Assert.Contains(Scene.Texts(), static text => text.StartsWith("重置消耗"));
    }

    [Fact]
    public void Matched_members_without_data_are_shown_as_still_matching()
    {
        var cave = OpenCave(12);
        Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = cave.index.Value, LeftTimes = 3, MaxTimes = 3 });
        Receive(Messages.MatchUpdate,
            new MatchData { MatchType = 2, MatchIndex = cave.index.Value, TeamMemberValues = { new TeamMemberValue() } });
        // The member without data counts like an empty place, so the text appears once for each
        // place in the party.
        Assert.Equal(PartyRules.MaxMembers, Scene.Texts().Count(static text => text == "匹配中"));
    }

    /// <summary>The matching data itself contains no dungeon.</summary>
    [Fact]
    public void Matching_data_in_the_details_of_a_dungeon_belongs_to_that_dungeon()
    {
        var cave = OpenCave(12);
        // Has the player's own id, by which the dialog recognises that the player is among those
        // matching and offers to cancel.
        var own = new TeamMemberValue { StateData = new RoleStateData { Id = SyncUtils.GetInstance().GetRoleId() } };
        Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo
        {
            DungeonIndex = cave.index.Value, LeftTimes = 3, MaxTimes = 3, MatchingData = new MatchData { TeamMemberValues = { own } }
        });
        Assert.Contains("取消匹配", Scene.Texts());
    }

    /// <summary>Elsewhere, the next turn of the idle battle would start the run. In a village there is no idle battle.</summary>
    [Fact]
    public void The_next_automatic_dungeon_run_starts_while_the_player_looks_at_another_dungeon()
    {
        var next = OpenCave(30).index.Value;
        Receive(Messages.Inventory, new RoleInventoryData { SpriteStones = 10_000 });
        AutoDungeon.GetInstance().StartAllDungeon();
        Receive(Messages.Dungeons, new RoleDungeonInfo { RoleDungeonValues = { new RoleDungeonValue { DungeonIndex = next, LeftTimes = 1 } } });
        // Details of a different dungeon arrive first, as if the player had opened it. They must
        // neither start a run nor keep the automatic mode from recognising the right ones that
        // follow.
        Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = next + 1 });
        Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = next });
        Assert.Contains(Log, static line => line.StartsWith("自动挑战地牢"));
    }

    /// <summary>
    /// The automatic mode switches itself off in both cases. With one attempt left, however, it
    /// would be wrong to say that all dungeons are done.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(0, true)]
    public void Automatic_runs_only_announce_that_all_are_done_if_no_attempts_are_left(int left, bool isAnnounced)
    {
        var cave = OpenCave(30).index.Value;
        AutoDungeon.GetInstance().StartAllDungeon();
        Receive(Messages.Dungeons, new RoleDungeonInfo { RoleDungeonValues = { new RoleDungeonValue { DungeonIndex = cave, LeftTimes = left } } });
        Assert.False(AutoDungeon.GetInstance().isOn.Value);
        Assert.Equal(isAnnounced, Scene.Texts().Contains("今天的地牢都走完了。"));
    }

    /// <summary>
    /// Returns the template, because the tests need its index for the messages that they make up.
    /// </summary>
    static DungeonTemplate OpenCave(int level)
    {
        GameStart.StartGame();
        // This task is never completed, so whatever awaits the start of the server keeps waiting
        // throughout the test.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        var cave = DataTemplate.Shipped.dungeonTemplates.Single(static dungeon => dungeon.name == "黑山地牢");
        // Has to precede Show, since the dialog compares the hero's level with that of the
        // dungeon.
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = 1, JobId = 14, Level = level, UnlockLevel = level }));
        View<DungeonDialog>().Show(cave);
        return cave;
    }
}
