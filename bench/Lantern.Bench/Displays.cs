using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Game.Combat;
using Lantern.Game.Foundation;
using Lantern.Game.Hud;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Proto;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Bench;

/// <summary>Compares the time of frames with and without <see cref="InGamePanel"/>, the view around the stage, which is visible for hours.</summary>
sealed class HudTime : Benchmark
{
    const int PartySize = 5, MobCount = 15;

    public override string Meaning => $"a frame of {PartySize + MobCount} fighters with the display around the stage to the same frame without it";
    public override double Limit => 1.3;

    public override double Measure()
    {
        const int Frames = 500;
        using var game = new IdleGame();
        game.Enter(PartySize, MobCount);
        game.Run(500);
        // Nobody can die, so that the stage stays the same.
        foreach (var tag in new[] { CombatTag.PlayerHero, CombatTag.Mob })
            foreach (var fighter in CombatManager.GetInstance().GetCombatMods(tag))
                fighter.SetLockHp(true);
        DamageMeter.GetInstance().Toggle();
        game.Run(1000);
        // Measured alternately, so that other load on the machine affects both.
        return Median(Enumerable.Range(0, 15).Select(_ =>
        {
            View<InGamePanel>().Show();
            var withHud = Time(() => game.Run(Frames));
            View<InGamePanel>().Hide();
            return withHud / Time(() => game.Run(Frames));
        }));
    }
}

/// <summary>Memory allocated while the player only watches. Garbage collections would make the game stutter.</summary>
sealed class HudAllocation : Benchmark
{
    public override string Meaning => "bytes for each frame in which the party rests and no number around the stage changes";
    public override double Limit => 0;

    public override double Measure()
    {
        const int FramesPerSecond = 50;
        using var game = new IdleGame();
        game.Enter(5, 0);
        game.Run(1000);
        // The median ignores the seconds in which the client sends messages.
        return Median(Enumerable.Range(0, 19).Select(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            game.Run(FramesPerSecond);
            return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)FramesPerSecond;
        }));
    }
}

/// <summary>The idle game, without a server and without a window.</summary>
sealed class IdleGame : IDisposable
{
    readonly StepClock time = new();
    readonly App app;

    public IdleGame(IRenderer? renderer = null)
    {
        app = new App(new AppOptions { Time = time, Seed = 1 }) { Renderer = renderer ?? new UnseenRenderer() };
        GameStart.StartGame();
        // A task that never completes: the client waits for a server instead of connecting.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        SyncUtils.GetInstance().SetRoleId(1);
    }

    /// <summary>Brings a party to a place with the given number of monsters.</summary>
    public void Enter(int partySize, int mobCount, bool withSkills = false)
    {
        var jobs = DataTemplate.Shipped.jobTemplates.ToArray();
        var members = Enumerable.Range(1, partySize)
            .Select(id => new TeamMemberValue { StateData = new RoleStateData
            {
                Id = id, Name = $"{id}", JobId = jobs[id].index.Value, Level = 30, UnlockLevel = 30
            } }).ToList();
        foreach (var member in members.Where(_ => withSkills))
            member.SkillData = new RoleSkillData { RoleSkillValues = { jobs[member.StateData.Id].skillTemplates.Where(static skill => skill.key.Value <= 30)
                .Select(static skill => new RoleSkillValue { SkillIndex = skill.value.index.Value, SkillUnlockLevel = 1, SkillLearnLevel = 1 }) } };
        var map = new RoleMapData { MapIndex = DataTemplate.Shipped.mapNodeTemplates.First().index.Value };
        if (mobCount > 0)
            map.MobDamages.Add(new MobDamage { MobIndex = DataTemplate.Shipped.monsterTemplates.First().index.Value, MobLeftNum = mobCount });
        ProtoBuffNotifyUtils.GetInstance().Notify(Messages.JoinGame,
            new RoleJoinGameData { MapData = map, TeamData = new TeamData { TeamMemberValues = { members } } });
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData
        {
            Id = 1, Name = "1", JobId = jobs[1].index.Value, Level = 30
        }));
        SpawnUtil.GetInstance().SetAutoUpload(true);
        View<InGamePanel>().Show();
    }

    public void Run(int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            time.Advance();
            app.Frame();
        }
    }

    public void Dispose() => app.Dispose();
}
