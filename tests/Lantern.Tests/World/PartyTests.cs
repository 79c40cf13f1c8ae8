/*
 * Sends party, member and map messages to a headless game and checks which heroes then stand on
 * the stage, in which slot and with which stats. The constructor starts the game as role 1. Most
 * tests then call Enter, which delivers a party and a map in one join message, and go on with
 * further messages, deaths and Run to let time pass. Heroes sums up the result as "role:slot"
 * pairs. Versions matter throughout: a party message only takes effect if its version is higher
 * than that of the party already known.
 */
using System.Numerics;
using Lantern.Game.Challenges;
using Lantern.Game.Combat;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.World;
using Lantern.Tests.Combat;
using Proto;

namespace Lantern.Tests.World;

/// <summary>Tests how the server's messages about the party change its heroes on the stage.</summary>
public sealed class PartyTests : HeadlessApp
{
    const int OwnId = 1, Village = 56;

    /// <summary>
    /// Single throws if the name is missing or used twice, so a change of the map data shows up
    /// here at once.
    /// </summary>
    static readonly MapNodeTemplate bambooPath = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "竹林小径");

    static TeamManager Party => TeamManager.GetInstance();

    public PartyTests()
    {
        GameStart.StartGame();
        // This task never completes, so whatever awaits the start of the server stays waiting, and
        // the tests supply the messages themselves.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = OwnId }));
        SyncUtils.GetInstance().SetRoleId(OwnId);
    }

    [Fact]
    public void New_party_members_fight_at_once_and_former_members_are_removed()
    {
        // The role id 0 stands for an unused slot. It produces no member, so only three positions
        // are compared, but it still takes up index 2: role 3 gets index 3 and the position that
        // belongs to it.
        Enter(bambooPath, Team(1, OwnId, 2, 0, 3));
        Assert.Equal([new(0.5f, -1.6f), new(-1.1f, 0.5f), new(0.5f, 2.6f)],
            Party.members.Select(static member => CombatTest.PositionOf(member.combatModule!.GetCombat())));
        Assert.Equal("1:0 2:1 3:3", Heroes());
        var second = Party.Find(2)!.combatModule!.GetCombat();

        // Role 2 is listed twice and must count once, at its first slot. Role 3 leaves, 4 joins,
        // and 1 moves from index 0 to 2, while 2 keeps the very hero it had.
        Receive(Messages.Team, Team(3, 4, 2, OwnId, 2));
        Assert.Equal("4:0 2:1 1:2", Heroes());
        Assert.Same(second, Party.Find(2)!.combatModule!.GetCombat());
        Assert.Equal(3, CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero).Count);

        // An older version is ignored, and so is a different team with the current version.
        Receive(Messages.Team, Team(2, OwnId));
        Receive(Messages.Team, Team(3, OwnId, 5));
        Assert.Equal("4:0 2:1 1:2", Heroes());
    }

    [Fact]
    public void Dead_heroes_revive_one_by_one_and_not_through_party_updates()
    {
        Enter(bambooPath, Team(1, OwnId, 2, 3, 4));
        foreach (var id in new[] { 2, 3, 4 })
            Party.Find(id)!.combatModule!.GetCombat().Destroy();
        // Role 4 is dropped while dead and must not come back. Roles 2 and 3 stay in the party,
        // and neither this message nor the next may shorten their wait.
        Receive(Messages.Team, Team(2, OwnId, 2, 3));
        Receive(Messages.TeamMember, Member(2, level: 8));
        Assert.Equal("1:0", Heroes());
        Run(1);
        Assert.Equal("1:0", Heroes());
        // At level 1 a hero is dead for one second. After 1.5 seconds role 2 is back, and role 3
        // follows within the next second although both died together.
        Run(0.5);
        Assert.Equal("1:0 2:1", Heroes());
        // The level received during the wait is used for the revived hero, but it doesn't prolong
        // the countdown that began at level 1.
        Assert.Equal(8, Party.Find(2)!.combatModule!.GetCombat().GetLevel());
        Run(1);
        Assert.Equal("1:0 2:1 3:2", Heroes());
    }

    [Fact]
    public void Stats_of_the_players_dead_hero_are_shown_even_if_its_actor_is_reused()
    {
        Enter(bambooPath, new TeamData { Version = 1, TeamMemberValues = { Member(OwnId, level: 50) } });
        var own = Party.members[0].combatModule!;
        var maxHp = own.GetCombat().GetCombatState(StateType.MaxHp);
        own.GetCombat().Destroy();
        // At level 50 the wait is 13 seconds, so the hero is still dead after 4 and its actor is
        // free to be taken by the member who joins next.
        Run(4);
        Receive(Messages.Team, new TeamData { Version = 2, TeamMemberValues = { Member(OwnId, level: 50), Member(2) } });
        Assert.Same(own, Party.Find(2)!.combatModule);
        View<RoleStatePanel>().Show();
        Scene.Click("详细属性");
        Frame();
        // The actor now belongs to role 2 at level 1. Reading the stats from it would show the
        // wrong value, so the dialog must still find the maximum of the level 50 hero.
        Assert.Contains($"{maxHp}", CombatInfoDialog.GetInstance().Node.Texts());

        // They follow what the player changes before the hero revives.
        Receive(Messages.TeamMember, Member(OwnId, level: 60));
        Assert.True(PlayerRoleUtil.GetInstance().GetCombat()!.GetCombatState(StateType.MaxHp) > maxHp);
    }

    /// <summary>
    /// The samples fit 1 + level / 4 in whole numbers: level 3 gives 1, level 4 is the first with
    /// 2, and level 50 gives 1 + 12 = 13. RebornAt is in milliseconds, hence the factor of 1000
    /// below.
    /// </summary>
    [Theory]
    [InlineData(1, 1), InlineData(3, 1), InlineData(4, 2), InlineData(50, 13)]
    public void Heroes_of_higher_levels_take_longer_to_revive(int level, int seconds)
    {
        Enter(bambooPath, new TeamData { Version = 1, TeamMemberValues = { Member(OwnId, level) } });
        Party.members[0].combatModule!.GetCombat().Destroy();
        Assert.Equal(seconds * 1000, Party.members[0].RebornAt - CombatManager.GetInstance().Now);
    }

    [Fact]
    public void The_time_until_a_hero_revives_covers_no_other_number()
    {
        Enter(bambooPath, new TeamData { Version = 1, TeamMemberValues = { Member(OwnId, level: 50) } });
        Open<InGamePanel>();
        Party.members[0].combatModule!.GetCombat().Destroy();
        Run(0.5);
        // Of 13 seconds about 12.5 are left, shown as 12. The health text of a dead hero would
        // begin with "0/" and must be hidden meanwhile.
        Assert.Contains("12s", Scene.Texts());
        Assert.DoesNotContain(Scene.Texts(), static text => text.StartsWith("0/"));
    }

    [Fact]
    public void Party_data_with_incomplete_members_is_ignored_but_may_contain_empty_slots()
    {
        Enter(bambooPath, Team(1, OwnId, 2));
        // Each round removes one of the three parts a member needs. One incomplete member is
        // enough to discard the whole message.
        foreach (var removeData in new Action<TeamMemberValue>[] { static who => who.StateData = null, static who => who.SkillData = null,
            static who => who.RoleEquipmentData = null })
        {
            var team = Team(2, OwnId, 2);
            removeData(team.TeamMemberValues[1]);
            Receive(Messages.Team, team);
            Assert.Equal("1:0 2:1", Heroes());
            // The discarded message must not leave its version behind. Otherwise the valid message
            // below, which also has version 2, would be ignored as already known.
            Assert.Equal(1, Party.GetTeamData()!.version);
        }
        var withGap = Team(2, OwnId, 2, 3);
        // A value without any of the parts is an empty slot, not an incomplete member. Role 2 is
        // thereby removed, and role 3 keeps index 2 instead of moving up.
        withGap.TeamMemberValues[1] = new();
        Receive(Messages.Team, withGap);
        Assert.Equal("1:0 3:2", Heroes());
    }

    [Fact]
    public void In_a_village_only_the_players_own_hero_is_visible()
    {
        Enter(DataTemplate.Shipped.mapNodeTemplates[Village]!, Team(1, OwnId, 2));
        Receive(Messages.Team, Team(2, OwnId, 2, 3));
        // The other members do have a hero, it is merely inactive. That is why combatModule can be
        // read for each of them here.
        Assert.Equal([true, false, false], Party.members.Select(static member => member.combatModule!.IsActive));
        Assert.True(Party.members[0].combatModule!.GetAiModule().IsNoBattle());
        Assert.True(GameManager.GetInstance().syncPosition);
        // Battles of the whole party make all members visible.
        Party.LoadAllMember();
        Assert.All(Party.members, static member => Assert.True(member.combatModule!.IsActive));
    }

    [Fact]
    public void A_party_member_who_arrives_with_a_new_pet_has_it_only_once()
    {
        const int SeparateMap = 130;
        var place = Arrival(bambooPath);
        // Role 2 has no map index in the join message, so it counts as being elsewhere, and its
        // hero stays inactive until its own index is 130 as well.
        place.MapIndex = SeparateMap;
        Receive(Messages.JoinGame, new RoleJoinGameData { TeamData = Team(1, OwnId, 2), MapData = place });
        Assert.False(Party.Find(2)!.combatModule!.IsActive);
        var arriving = Member(2);
        arriving.StateData.MapIndex = SeparateMap;
        var pet = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece is { petModules.Count: > 0 });
        arriving.RoleEquipmentData.EquipmentValue.Add(
            new RoleEquipmentValue { EquipmentType = (int)pet.equipmentType, EquipmentData = new() { ItemIndex = pet.index.Value } });
        // One message both brings the member to this map and equips the pet. If each of the two
        // changes added a pet, there would be two.
        Receive(Messages.TeamMember, arriving);
        Assert.Single(PetManager.GetInstance().Pets);
    }

    [Fact]
    public void The_world_map_shows_a_transferred_party_member_at_the_new_place()
    {
        Enter(bambooPath, Team(1, OwnId, 2));
        Open<WorldMapPanel>();
        foreach (var place in (string[])["竹林小径", "青石桥", "希初村"])
        {
            var mate = Member(2);
            mate.StateData.MapIndex = DataTemplate.Shipped.mapNodeTemplates.Single(known => known.name == place).index.Value;
            Receive(Messages.TeamMember, mate);
            Run(0.5);
        }
        // The transfers come half a second apart, and only the last one counts. The extra time
        // lets the figure come to rest, since its position must equal that of the place exactly.
        Run(5);
        Assert.Contains(Scene.Shown<HeroFigure>(), figure => figure.Node.Position.X == Scene.Find("希初村")!.Position.X);
    }

    [Fact]
    public void A_temporary_team_replaces_the_party_until_the_party_returns()
    {
        Enter(bambooPath, Team(1, OwnId, 2));
        Open<InGamePanel>();
        FreeTeamManager.GetInstance().LoadTeam([Member(7, 5), Member(8, 5), Member(9, 5)], new Vector2(3, -4));
        // The heroes line up around the given point (3, -4), with offsets of (-1.5, 0), (-0.5,
        // 0.5) and (0.5, 0).
        Assert.Equal([new(1.5f, -4), new(2.5f, -3.5f), new(3.5f, -4)],
            TemporaryTeamManager.GetInstance().members.Select(static member => member.combatModule!.GetMovementModule().GetPosition()));
        var temporaryTeam = TemporaryTeamManager.GetInstance().members;
        temporaryTeam[1].combatModule!.GetCombat().Destroy();
        // A new party member doesn't appear while the temporary team fights.
        Receive(Messages.Team, Team(2, OwnId, 2, 3));
        Receive(Messages.TeamMember, Member(3, level: 8));
        Run(2);
        // Comparing with true accepts both a member without a hero and one whose hero is inactive.
        Assert.All(Party.members, static member => Assert.NotEqual(true, member.combatModule?.IsActive));
        Assert.Equal([true, false, true], temporaryTeam.Select(static member => member.combatModule is not null));

        Party.RefreshTeamMemberShow();
        Frame();
        // The heroes of the party aren't back on the stage yet, but they aren't defeated.
        Assert.DoesNotContain(Scene.Shown<Image>(), static image => image.Sprite == Icons.Get("death-skull"));
        Party.TeamChangeMap(Arrival(bambooPath));
        Assert.False(TemporaryTeamManager.GetInstance().Check());
        // Three heroes for three party members means that none of the temporary team is left. The
        // level 8 below shows that the update received during its fight wasn't lost.
        Assert.Equal(3, CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero).Count);
        Assert.All(Party.members, static member => Assert.True(member.combatModule!.IsActive));
        Assert.Equal(8, Party.Find(3)!.combatModule!.GetCombat().GetLevel());
    }

    [Fact]
    public void Dialogs_count_members_who_join_during_the_fight_of_a_temporary_team()
    {
        Enter(bambooPath, Team(1, OwnId));
        Open<TeamInviteDialog>();
        Assert.Contains("加入别人的队伍", Scene.Texts());
        View<TeamInviteDialog>().Hide();
        FreeTeamManager.GetInstance().LoadTeam([Member(7, 5)], default);
        // The party grows to four while the temporary team has only one member. A dialog that
        // counted the heroes now fighting would still offer to join or recruit.
        Receive(Messages.Team, Team(2, OwnId, 2, 3, 4));
        Open<TeamInviteDialog>();
        Frame();
        Assert.DoesNotContain("加入别人的队伍", Scene.Texts());
        Assert.DoesNotContain("招募队员", Scene.Texts());
        Receive(Messages.AnotherWorld, new AnotherWorldInfo { MineInfo = new() });
        Open<AnotherWorldDialog>();
        Frame();
        Assert.Contains("带上队友", Scene.Texts());
    }

    [Fact]
    public void A_role_doesnt_inherit_the_party_of_the_previously_played_role()
    {
        const int NextRoleId = 5;
        Enter(bambooPath, Team(8, OwnId, 2));
        RoleInGame.GetInstance().Leave();
        // These messages for the old role arrive after it left. Had they been kept, version 9
        // would block the next role's party with version 1, and the match would still seem to be
        // running.
        Receive(Messages.Team, Team(9, OwnId, 2));
        Receive(Messages.MatchUpdate, new MatchData { MatchType = MatchKind.Dungeon, MatchIndex = 1, TeamMemberValues = { Member(OwnId), Member(2) } });
        RoleInGame.GetInstance().Enter(LocalRoleState.Of(new RoleStateData { Id = NextRoleId }), static _ => { });
        Enter(bambooPath, Team(1, NextRoleId));
        Assert.Equal("5:0", Heroes());
        Assert.False(MatchManager.GetInstance().IsMatchingFor(1));
    }

    /// <summary>
    /// The player is role 1. The leader may hand over to or remove others but not himself, an
    /// ordinary member may only leave, and looking at someone is possible in each case.
    /// </summary>
    [Theory]
    [InlineData(OwnId, OwnId, "查看")]
    [InlineData(OwnId, 2, "查看 转移队长 踢出队伍")]
    [InlineData(2, OwnId, "查看 离开队伍")]
    [InlineData(2, 2, "查看")]
    public void Only_the_party_leader_can_remove_members_or_hand_over_the_lead(int leader, int member, string actions)
    {
        var team = Team(1, OwnId, 2);
        team.LeaderId = leader;
        Receive(Messages.Team, team);
        TeamActionDialog.GetInstance().Show(Party.Find(member)!.encryptionTeamMemberValue);
        // The first two texts of the dialog aren't among the actions and are skipped.
        Assert.Equal(actions, string.Join(' ', TeamActionDialog.GetInstance().Node.Texts().Skip(2)));
    }

    [Fact]
    public void Only_the_newest_party_invitation_can_be_answered()
    {
        Receive(Messages.TeamInvitation, new TeamInviteData { InviteRoleName = "小满" });
        Receive(Messages.TeamInvitation, new TeamInviteData { InviteRoleName = "阿槐" });
        Scene.Add(Node.Create<QuietRow>());
        // The filter finds the sentence of the invitation and its button. The older invitation
        // would add another match.
        Assert.Equal(["阿槐 邀请你加入队伍", "加入"], Scene.Texts().Where(static text => text.Contains("加入")));
        Scene.Click("加入");
        Assert.Null(QuietNews.GetInstance().invitation.Value);
    }

    [Fact]
    public void An_invitation_disappears_when_the_inviting_player_joins_the_party()
    {
        Receive(Messages.Team, Team(1, OwnId));
        Receive(Messages.TeamInvitation, new TeamInviteData { InviteRoleId = 2 });
        // Someone else joining must not clear the invitation. Only role 2, who sent it, does so in
        // the next message.
        Receive(Messages.Team, Team(2, OwnId, 3));
        Assert.NotNull(QuietNews.GetInstance().invitation.Value);
        Receive(Messages.Team, Team(3, OwnId, 3, 2));
        Assert.Null(QuietNews.GetInstance().invitation.Value);
    }

    [Fact]
    public void The_soul_level_limits_for_recruiting_stay_in_range_and_in_order()
    {
        Open<TeamRecruitSettingsDialog>();
        var (minField, maxField) = Scene.Shown<TextField>().ToArray() is [var first, var second]
            ? (first, second)
            : throw new InvalidOperationException("Two limits are missing.");
        // The steps build on each other. A maximum of 7 is raised to the minimum of 50, and a
        // minimum of 88 is lowered to the maximum of 50. Empty input restores the outer limits 1
        // and 99, and 150 ends at 99.
        Assert.Equal("50 99", Type(minField, "50"));
        Assert.Equal("50 50", Type(maxField, "7"));
        Assert.Equal("50 50", Type(minField, "88"));
        Assert.Equal("50 99", Type(maxField, ""));
        Assert.Equal("1 99", Type(minField, ""));
        Assert.Equal("99 99", Type(minField, "150"));

        string Type(TextField field, string text)
        {
            field.Focus();
            field.Text = "";
            field.Type(text);
            // Both fields are read only after the focus is gone, so that half-typed input isn't
            // judged.
            App.Pointer.SetFocus(null);
            return $"{minField.Text} {maxField.Text}";
        }
    }

    /// <summary>Applies party messages, map changes and deaths in random order.</summary>
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void Each_party_member_has_at_most_one_hero_on_the_stage(int seed)
    {
        var random = new Random(seed);
        var version = 1L;
        Enter(bambooPath, Team(version, OwnId, 2, 3));
        for (var round = 0; round < 400; round++)
        {
            switch (random.Next(8))
            {
                case 0:
                    // The version changes by -1 to 2, which yields outdated, repeated and newer
                    // messages. The party consists of the own role and up to three of the roles 2
                    // to 6.
                    Receive(Messages.Team, Team(version += random.Next(-1, 3), [OwnId, .. Enumerable.Range(2, 5).Where(_ => random.Next(2) == 0).Take(3)]));
                    break;
                case 1:
                    // The ids 1 to 6 include roles that may not be in the party at the moment.
                    Receive(Messages.TeamMember, Member(random.Next(1, 7), random.Next(1, 30)));
                    break;
                case 2:
                    Party.TeamChangeMap(Arrival(random.Next(3) > 0 ? bambooPath : DataTemplate.Shipped.mapNodeTemplates[Village]!));
                    break;
                case 3:
                    Party.RefreshScene();
                    break;
                case 4:
                    Run(random.NextDouble() * 3);
                    break;
                default:
                    Party.members[random.Next(Party.members.Count)].combatModule?.GetCombat().Destroy();
                    break;
            }
            var heroes = CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero).Select(static hero => hero.GetCombatModule()).ToList();
            // Comparing sorted ids finds both a hero left behind by a former member and a second
            // hero of the same role.
            Assert.Equal(Party.members.Where(static member => member.combatModule is not null).Select(static member => member.RoleId).Order(),
                heroes.Select(static hero => hero.GetCombatRoleId()).Order());
            // A member either has a hero or a time at which it revives, never both and never
            // neither.
            Assert.All(Party.members, static member => Assert.Equal(member.combatModule is null, member.RebornAt > 0));
        }
        // Levels stay below 30, so a wait lasts at most 1 + 29 / 4 = 8 seconds. Even four heroes
        // reviving one after another need about 32.
        Run(40);
        Assert.All(Party.members, static member => Assert.NotNull(member.combatModule));
    }

    /// <summary>Returns the heroes on the stage with their index in the party, for example "1:0 2:1" for the roles 1 and 2.</summary>
    static string Heroes() => string.Join(' ', Party.members.Where(static member => member.combatModule is not null)
        .Select(static member => $"{member.combatModule!.GetCombatRoleId()}:{member.combatModule.TeamIndex}"));

    static void Enter(MapNodeTemplate place, TeamData team) => Receive(Messages.JoinGame, new RoleJoinGameData { TeamData = team, MapData = Arrival(place) });

    /// <summary>
    /// Uses the monsters of the place's first turn, one of each entry, so that the map counts as a
    /// place to fight. A village without any yields an empty list.
    /// </summary>
    static RoleMapData Arrival(MapNodeTemplate place) => new()
    {
        MapIndex = place.index.Value,
        SpawnDelay = 60,
        MobDamages = { place.spawnDetail.turnValues.Take(1).SelectMany(static turn => turn.mobInfoValues)
            .Select(static mob => new MobDamage { MobIndex = mob.monsterTemplate.index.Value, MobLeftNum = 1 }) },
    };

    static TeamData Team(long version, params int[] members) =>
        new() { Version = version, LeaderId = OwnId, TeamMemberValues = { members.Select(static id => Member(id)) } };

    /// <summary>
    /// Fills in all three parts, because a member lacking one would make the game ignore the party
    /// message.
    /// </summary>
    static TeamMemberValue Member(int id, int level = 1) =>
        new() { StateData = new RoleStateData { Id = id, Name = $"灯{id}", JobId = 14, Level = level }, SkillData = new(), RoleEquipmentData = new() };
}
