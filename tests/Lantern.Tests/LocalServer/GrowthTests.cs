/*
 * Plays character growth through the messages a client sends: attribute points, soul levels,
 * skills, renaming and artifacts. A test gets a player from Play, changes the role or its money
 * directly with RunOnServer, sends requests and then reads the refusal text or fetches the stored
 * state. Replies queue up on the player, so sends and receives have to stay in step, and
 * ReceiveAll empties the queue where a reply doesn't matter.
 */
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class GrowthTests : ServerTest
{
    [Fact]
    public async Task Attribute_points_are_limited_by_the_level()
    {
        // At level 25 the role can spend 27 points: 26 and 1 are accepted together, and the next
        // single point is refused.
        using var player = await Play(level: 25);
        SpendPoints(player, 26, 0, 0, 1, 0);
        SpendPoints(player, 0, 0, 1, 0, 0);
        Assert.Equal("属性点不足", player.ReceiveNextText());
        // Moving 5 points from strength to another attribute adds up to zero, so a check of the
        // sum alone would let it pass. The final state shows that strength stays at 26.
        SpendPoints(player, -5, 0, 5, 0, 0);
        player.ReceiveAll();
        // The "is var" pattern matches here and just names the fetched state, so that several
        // fields can be compared in one assertion.
        Assert.Equal((26, 0, 1), (await player.Fetch(Messages.WholeRole)).StateData is var spent ? (spent.Strength, spent.Intelligence, spent.Mana) : default);
    }

    [Fact]
    public async Task The_soul_level_can_be_bought_up_to_seven_levels_above_the_hero_level()
    {
        using var player = await Play(level: 2);
        // Four souls pay for the step from 2 to 3 but not for the next one. Without stones, the
        // purchase for stones is refused with the same text.
        player.RunOnServer(session => session.Give(Money.Souls, 4));
        player.SendTcp(Messages.SoulLevelUp);
        Assert.Equal([3], player.ReceiveNext(Messages.SoulLevelUp).Int32Values);
        player.SendTcp(Messages.SoulLevelUp);
        Assert.Equal("魂不足", player.ReceiveNextText());
        player.SendTcp(Messages.SoulLevelUpForStones);
        Assert.Equal("魂不足", player.ReceiveNextText());
        player.RunOnServer(session => session.Give(Money.SoulStones, 1000));
        // Six purchases raise the soul level from 3 to 9, which is the hero level 2 plus 7. The
        // one after the loop has to fail because of the cap, so the 1000 stones must not run out
        // before.
        for (var level = 4; level <= 9; level++)
            player.SendTcp(Messages.SoulLevelUpForStones);
        player.SendTcp(Messages.SoulLevelUpForStones);
        Assert.Equal("魂力无法超过 等级+7", player.ReceiveNextText());
        Assert.Equal(9, (await player.Fetch(Messages.WholeRole)).StateData.UnlockLevel);
    }

    /// <summary>
    /// Level 64 is the last one that is refused. At level 65, five experience give one soul:
    /// 10,000,005 / 5 = 2,000,001.
    /// </summary>
    [Theory]
    [InlineData(64, 0)]
    [InlineData(65, 2_000_001)]
    public async Task Experience_can_only_be_exchanged_for_souls_from_level_65(int level, long souls)
    {
        using var player = await Play(level);
        player.RunOnServer(static session => session.Give(Money.Experience, 10_000_005));
        player.SendTcp(Messages.ExpToSouls);
        player.ReceiveAll();
        Assert.Equal(souls, (await player.Fetch(Messages.WholeRole)).StateData.SoulExp);
    }

    [Fact]
    public async Task Skills_can_be_learned_upgraded_advanced_and_disabled()
    {
        using var player = await Play(level: 60);
        var skillIndex = DataTemplate.Shipped.jobTemplates[14]!.skillTemplates[1].value.index.Value;
        var request = new Int32Data { Value = skillIndex };
        // The checks are met one after another: an upgrade needs a learned skill, and learning
        // needs souls. The money is therefore given only after both refusals.
        player.SendTcp(Messages.SkillUpgrade, request);
        Assert.Equal("未学习", player.ReceiveNextText());
        player.SendTcp(Messages.SkillLearning, request);
        Assert.Equal("魂不足", player.ReceiveNextText());
        player.RunOnServer(session =>
        {
            session.Give(Money.SoulStones, 10_000_000);
            session.Give(Money.Souls, 10_000_000);
            session.Give(session.Data.itemTemplates[1277]!);
        });
        // Souls and stones can be mixed to learn the same skill. Three requests succeed, and the
        // fourth is refused because that level needs a book.
        player.SendTcp(Messages.SkillLearning, request);
        player.SendTcp(Messages.SkillLearningForStones, request);
        player.SendTcp(Messages.SkillLearning, request);
        player.SendTcp(Messages.SkillLearning, request);
        Assert.Equal("需要秘籍", player.ReceiveNextText());
        player.SendTcp(Messages.SkillBookLearning, new Int64Data { Value = skillIndex });
        // Upgrades are counted separately from learning. Four of them match the four learned
        // levels, three paid and one from the book, which gives the two fours in the final
        // assertion.
        for (var level = 1; level <= 4; level++)
            player.SendTcp(Messages.SkillUpgrade, request);
        player.SendTcp(Messages.SkillAdvance, request);
        player.SendTcp(Messages.SkillSwitch, request);
        player.SendTcp(Messages.SkillLearning, new Int32Data { Value = 1 });
        Assert.Equal("职业不符", player.ReceiveNextText());
        var learned = (await player.Fetch(Messages.RoleSkills)).RoleSkillValues.Single(known => known.SkillIndex == skillIndex);
        Assert.Equal((4, 4, 1, true), (learned.SkillUnlockLevel, learned.SkillLearnLevel, learned.SkillAdvanceLevel, learned.SkillDisable));
    }

    [Fact]
    public async Task Renaming_costs_gems_and_is_possible_once_in_seven_days()
    {
        using var player = await Play(level: 1);
        // The same name is refused with 422 while the player has no gems and accepted with 200
        // later, so the refusal is about the price and not the name.
        Assert.Equal(422, await Rename("灯芯"));
        player.RunOnServer(session => session.Give(Money.Gems, 20_000));
        Assert.Equal(409, await Rename("小灯"));
        Assert.Equal(400, await Rename("灯 芯"));
        Assert.Equal(200, await Rename("灯芯"));
        Assert.Equal(429, await Rename("小灯"));
        // The full seven days are expected, so the test clock must not move between the rename and
        // this request.
        Assert.Equal(7 * 24 * 3600, (await player.Fetch(Messages.RenameWait)).Value);
        Assert.Equal("灯芯", (await player.FetchRoles()).Roles[0].StateData.Name);

        async Task<int> Rename(string name) => (await player.Request(Messages.Rename, new StringArrayData { Values = { name } })).Status;
    }

    [Fact]
    public async Task An_artifact_level_consumes_a_piece_of_the_required_forge_level()
    {
        using var player = await Play(level: 10);
        var artifact = DataTemplate.Shipped.artifactTemplates.First(static artifact => artifact.name == "铸剑谱");
        // The entry at index n of artifactValues holds what is needed to get from level n to n +
        // 1. The first hand-in uses entry 0, the second one entry 1.
        var row = artifact.artifactInfos[^1];
        var required = row.artifactValues[0].requireItems[0];
        var request = new ArtifactSubmitMaterial
        {
            ArtifactIndex = artifact.index.Value,
            ArtifactRowIndex = row.rowIndex.Value,
            ItemIndex = required.key.index.Value,
        };
        player.RunOnServer(session =>
        {
            // The new piece is expected at the end of the bag, where its id is read. The request
            // is shared with this lambda and can't be sent before the id is filled in.
            session.Give(required.key);
            request.ItemId = session.Bag(0)[^1].Id;
        });
        player.SendTcp(Messages.ArtifactHandIn, request);
        Assert.Equal("材料不足", player.ReceiveNextText());
        // The piece already has the right template. Raising its ItemExtraValue to the required
        // value is all that turns the refusal into a success.
        player.RunOnServer(session => session.GetItem(request.ItemId, 0).ItemExtraValue = required.value.Value);
        player.SendTcp(Messages.ArtifactHandIn, request);
        Assert.Equal((row.rowIndex.Value, 1),
            player.ReceiveNext(Messages.FinishedArtifactRows).ArtifactRowValues.Select(static done => (done.RowIndex, done.CurrentLevel)).Single());
        player.RunOnServer(session => Assert.DoesNotContain(session.Bag(0), piece => piece.Id == request.ItemId));
        // Sending the same request again shows that the id of a consumed piece can't pay for
        // another level.
        player.SendTcp(Messages.ArtifactHandIn, request);
        Assert.Equal("道具不存在", player.ReceiveNextText());

        // If the role wears the artifact as its title, the title gets the new level, too.
        player.SendTcp(Messages.RoleTitle, new Int32Array2Data { Values = { request.ArtifactIndex, request.ArtifactRowIndex } });
        required = row.artifactValues[1].requireItems[0];
        player.RunOnServer(session =>
        {
            session.Give(required.key);
            (request.ItemIndex, request.ItemId) = (required.key.index.Value, session.Bag(0)[^1].Id);
            session.Bag(0)[^1].ItemExtraValue = required.value.Value;
        });
        player.SendTcp(Messages.ArtifactHandIn, request);
        player.RunOnServer(static session => Assert.Equal(2, session.Role.StateData.ArtifactRowLevel));
    }

    /// <summary>
    /// The numbers are sent as one list, with strength in the first place and mana in the fourth.
    /// </summary>
    static void SpendPoints(Player player, params int[] points) => player.SendTcp(Messages.RoleState, new Int32Array2Data { Values = { points } });

    /// <summary>
    /// Sets the hero level and the soul level, which is stored as UnlockLevel, to the same value.
    /// The caller has to dispose the player.
    /// </summary>
    async Task<Player> Play(int level)
    {
        var player = await Play();
        player.RunOnServer(session => session.Role.StateData.Level = session.Role.StateData.UnlockLevel = level);
        return player;
    }
}
