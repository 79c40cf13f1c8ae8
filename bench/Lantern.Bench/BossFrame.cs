using Lantern.Game.Challenges;
using Lantern.Game.Combat;
using Lantern.Game.Net;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Views;
using Proto;

namespace Lantern.Bench;

/// <summary>Compares the time of a frame in a boss fight, in which the boss fills half the stage, with that in an idle battle.</summary>
sealed class BossFrame : Benchmark
{
    const int PartySize = 4, MobCount = 7, RankedRoles = 9, Frames = 500, FramesPerSecond = 50;

    public override string Meaning =>
        "a frame of a boss, four heroes with their pets, their effects and numbers and the ranks of nine to one of an idle battle";
    public override double Limit => 1.8;

    /// <summary>Measures the boss fight and the idle battle alternately, so that other load on the machine affects both.</summary>
    public override double Measure() => Median(Enumerable.Range(0, 5).Select(static _ => MeasureBoss() / MeasureIdle()));

    static double MeasureIdle()
    {
        using var game = new IdleGame();
        game.Enter(PartySize, MobCount, withSkills: true);
        game.Run(150);
        PrepareFighters();
        game.Run(1000);
        return Median(Enumerable.Range(0, 5).Select(_ => Time(() => game.Run(Frames))));
    }

    static double MeasureBoss()
    {
        using var game = new IdleGame();
        game.Enter(PartySize, MobCount, withSkills: true);
        game.Run(50);
        var template = DataTemplate.Shipped.worldBossTemplates.First();
        var state = new WorldBossValue { Index = template.index.Value, Version = 1, MaxHp = template.maxHp.Value, CurrentHp = template.maxHp.Value };
        ProtoBuffNotifyUtils.GetInstance().Notify(Messages.WorldBossStart, state);
        game.Run(150);
        PrepareFighters();
        game.Run(1000);
        if (!WorldBossManager.GetInstance().IsRunning || CombatManager.GetInstance().GetCombatMods(CombatTag.Mob).Count != 1)
            throw new InvalidOperationException("No boss has come.");
        return Median(Enumerable.Range(0, 5).Select(round => Time(() =>
        {
            for (var second = 0; second < Frames / FramesPerSecond; second++)
            {
                ReceiveUpdates(state, round * Frames / FramesPerSecond + second);
                game.Run(FramesPerSecond);
            }
        })));
    }

    /// <summary>Makes all fighters invulnerable, so that their number stays the same, and gives each hero a pet.</summary>
    static void PrepareFighters()
    {
        var pet = new PetModuleTemplate { icon = "wolf-head" };
        foreach (var tag in new[] { CombatTag.PlayerHero, CombatTag.Mob })
            foreach (var fighter in CombatManager.GetInstance().GetCombatMods(tag))
                fighter.SetLockHp(true);
        var number = 0;
        foreach (var hero in CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero))
            PetManager.GetInstance().GetRolePetModule(number++, pet).SetOwner(hero.GetCombatModule());
    }

    /// <summary>Simulates the messages that the server sends once a second.</summary>
    static void ReceiveUpdates(WorldBossValue state, int second)
    {
        var messages = ProtoBuffNotifyUtils.GetInstance();
        messages.Notify(Messages.WorldBossFight, new WorldBossValue(state) { CurrentHp = state.MaxHp - 1000 * second });
        messages.Notify(Messages.WorldBossTempRank, new RoleTempRank
        {
            RoleTempRankValues = { Enumerable.Range(0, RankedRoles)
                .Select(rank => new RoleTempRankValue { RoleId = 20 + rank, RoleName = $"{rank}", RankValue = 1000 * second * (RankedRoles - rank) }) },
        });
    }
}
