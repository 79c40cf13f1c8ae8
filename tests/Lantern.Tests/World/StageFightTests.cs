using Google.Protobuf;
using Lantern.Game.Combat;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Tests.World;

/// <summary>
/// Every battle that takes the stage, through its bad moments. Afterwards the idle battle goes on as if nothing had been. A new one is
/// a line in <see cref="fights"/>: how the server begins it and ends it, and whether it runs.
/// </summary>
public sealed class StageFightTests : HeadlessApp
{
    const int Own = 1;

    static readonly Dictionary<string, (Action Begin, Action End, Func<bool> IsRunning)> fights = new()
    {
        ["dungeon"] = (() => Hear(Messages.Dungeon, FirstTurn()), () => Hear(Messages.DungeonEnd, new Int32Data()), () => DungeonManager.GetInstance().IsRunning),
    };

    public static TheoryData<string> Fights => [.. fights.Keys];

    public StageFightTests()
    {
        GameStart.StartGame();
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = Own, MapIndex = 2 }));
        SyncUtils.GetInstance().SetRoleId(Own);
        var place = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "竹林小径");
        Hear(Messages.JoinGame, new RoleJoinGameData
        {
            TeamData = new TeamData { LeaderId = Own, TeamMemberValues = { new TeamMemberValue { StateData = new RoleStateData { Id = Own, Name = "青松", JobId = 14, Level = 40, UnlockLevel = 5, Constitution = 90 }, SkillData = new(), RoleEquipmentData = new() } } },
            MapData = new RoleMapData { MapIndex = place.index.Value, MobDamages = { new MobDamage { MobIndex = place.spawnDetail.turnValues[0].mobInfoValues[0].monsterTemplate.index.Value, MobLeftNum = 50 } } },
        });
        Run(3);
    }

    static int Mobs => CombatManager.GetInstance().GetCombatMods(CombatTag.Mob).Count;

    [Theory, MemberData(nameof(Fights))]
    public void It_takes_the_stage_and_gives_it_back(string name)
    {
        var (begin, end, isRunning) = fights[name];
        Assert.True(IsIdle);
        begin();
        Assert.True(isRunning());
        Run(4);
        Assert.True(isRunning() && GameUtil.GetInstance().SpecialAction());
        Assert.Equal(0, SpawnUtil.GetInstance().turnSize.Value);
        Assert.Equal([Own], CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero).Select(static hero => hero.GetCombatModule().GetCombatRoleId()));
        end();
        SeeIdleBattle(isRunning);
    }

    [Theory, MemberData(nameof(Fights))]
    public void Over_before_the_curtain_has_closed_it_never_begins(string name)
    {
        var (begin, end, isRunning) = fights[name];
        begin();
        Run(0.1);
        end();
        Run(3);
        SeeIdleBattle(isRunning);
    }

    [Theory, MemberData(nameof(Fights))]
    public void Begun_twice_it_runs_once(string name)
    {
        var (begin, end, isRunning) = fights[name];
        begin();
        Run(0.1);
        begin();
        Run(4);
        begin();
        Run(4);
        Assert.True(isRunning());
        end();
        end();
        SeeIdleBattle(isRunning);
    }

    [Theory, MemberData(nameof(Fights))]
    public void With_its_role_it_leaves(string name)
    {
        var (begin, end, isRunning) = fights[name];
        begin();
        Run(2);
        RoleInGame.GetInstance().Leave();
        Run(2);
        Assert.False(isRunning());
        Assert.Equal(0, Mobs);
        end();
        Assert.False(GameUtil.GetInstance().SpecialAction());
    }

    /// <summary>The server has said nothing of the way home yet, and the next wave comes all the same.</summary>
    void SeeIdleBattle(Func<bool> isRunning)
    {
        Assert.False(isRunning());
        Assert.True(IsIdle);
        Run(8);
        Assert.InRange(Mobs, 1, 60);
    }

    static bool IsIdle => !GameUtil.GetInstance().SpecialAction() && SpawnUtil.GetInstance().turnSize.Value > 0;

    static DungeonState FirstTurn()
    {
        var dungeon = DataTemplate.Shipped.dungeonTemplates.First(static dungeon => dungeon is { index.Value: > 0 });
        return new()
        {
            DungeonIndex = dungeon.index.Value,
            DungeonEndTime = DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeSeconds(),
            MobDamages = { dungeon.spawnDetail.turnValues[0].mobInfoValues.Select(static mob => new MobDamage { MobIndex = mob.monsterTemplate.index.Value, MobLeftNum = mob.spawnNum.Value }) },
        };
    }

    static void Hear<T>(INews<T> message, T payload) where T : IMessage<T> => ProtoBuffNotifyUtils.GetInstance().Notify(message, payload);
}
