using System.Numerics;
using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Skills;
using Lantern.Rules.Data.Views;

namespace Lantern.Bench;

/// <summary>
/// A fight between two parties of equal size, with heroes of all jobs. All use their skills and have a pet. Each hero of the first party also has
/// an area, which damages the opponents inside it. All are invulnerable, so that their number stays the same.
/// </summary>
sealed class Crowd : IDisposable
{
    const int Level = 30;

    readonly StepClock time = new();
    readonly App app;
    readonly CombatManager fight;

    public Crowd(int fighterCount)
    {
        app = new App(new AppOptions { Time = time });
        fight = CombatManager.GetInstance();
        fight.Begin(1);
        var jobs = DataTemplate.Shipped.jobTemplates.ToArray();
        var pet = new PetModuleTemplate { icon = "wolf-head" };
        for (var i = 0; i < fighterCount; i++)
        {
            var member = Heroes.Create(DataTemplate.Shipped, i + 1, jobs[i / 2 % jobs.Length].name, Level);
            var position = new Vector2((i % 2 == 0 ? -1 : 1) * (1 + i % 7), -4 + i * 9f / fighterCount);
            var fighter = i % 2 == 0 ? CombatSpawner.GetInstance().SpawnHero(member, position)! : CombatSpawner.GetInstance().SpawnEnemy(member, position)!;
            fighter.GetCombat().SetLockHp(true);
            PetManager.GetInstance().GetRolePetModule(i, pet).SetOwner(fighter);
            if (i % 2 == 0)
                AddArea(fighter.GetCombat(), i);
        }
        Run(3000);
    }

    /// <summary>Returns the milliseconds that one fixed step takes.</summary>
    public double Time()
    {
        const int Steps = 500;
        return Benchmark.Time(() => Run(Steps)) / Steps;
    }

    public void Run(int steps)
    {
        for (var step = 0; step < steps; step++)
            fight.FixedStep();
    }

    /// <summary>Adds the fight to the scene, so that frames draw it.</summary>
    public void Show()
    {
        app.Renderer = new UnseenRenderer();
        app.Scene.Add<Camera>();
        app.Scene.Add(CombatShow.GetInstance());
    }

    /// <summary>Runs whole frames, each with one fixed step.</summary>
    public void RunFrames(int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            time.Advance();
            app.Frame();
        }
    }

    public void Dispose() => app.Dispose();

    /// <summary>Creates an area that stays for the whole fight and damages up to three opponents inside it every half second.</summary>
    void AddArea(CombatMod creator, int number)
    {
        var spark = new SkillTemplate { index = 900_000 + number, name = "火花" };
        spark.skillTargetDetail = new SkillTargetDetail { pickTargetType = PickTargetType.Enemy, targetInfluenceType = TargetInfluenceType.Enemy };
        spark.skillDamageDetails.Add(new SkillDamageDetail { attackScale = new() { baseValue = 20 } });
        var area = new AoeDetail
        {
            targetInfluenceType = TargetInfluenceType.Enemy,
            targetArea = 2,
            duringTime = float.MaxValue,
            triggerFrequency = 0.5f,
            targetNumber = 3,
            triggerSkillInfos = [new() { skillTemplate = spark }],
        };
        AOEManager.GetInstance().Create(
            1, creator, creator.GetPosition(), area, null, new Vector2(1, 0), 0, spark.index.Value);
    }
}
