using System.Numerics;
using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Rules.Data.Views;

namespace Lantern.Tests.Combat;

/// <summary>Whole fights: the same seed gives the same fight, and an hour of them leaves nothing behind.</summary>
public sealed class FightTests : HeadlessApp
{
    const int Seed = 7;
    static readonly (string, int)[] party = [("守护者", 12), ("游侠", 12), ("炎术士", 12), ("精灵牧师", 12)];

    [Fact]
    public void The_same_seed_gives_the_same_fight_at_every_frame_rate_with_and_without_a_screen()
    {
        const int Seconds = 40;
        var unseen = Begin();
        unseen.Run(Seconds);
        var expected = CombatManager.GetInstance().RunningSum;
        Assert.True(unseen.Waves > 0, "Something has happened.");
        foreach (var frameRate in new[] { 30, 60, 144 })
            Assert.Equal(expected, SumOnScreen(Seconds, frameRate));
    }

    [Fact]
    public void No_start_of_the_game_repeats_the_chance_of_another()
    {
        Assert.NotEqual(Draw(1), Draw(2));

        static float Draw(int seed)
        {
            using var game = new HeadlessApp(seed);
            return CombatManager.GetInstance().Random.Value;
        }
    }

    [Fact]
    public void After_an_hour_of_fights_the_dead_are_dead_and_nothing_has_grown()
    {
        var fight = Begin();
        var witness = new Witness();
        CombatManager.GetInstance().Show = witness;
        fight.Run(600);
        var actors = witness.Actors.Count;
        for (var minute = 10; minute < 60; minute++)
        {
            fight.Run(60);
            witness.CheckTheDead();
        }
        Assert.True(fight.Waves > 100);
        Assert.Equal(actors, witness.Actors.Count);
        GC.Collect();
        // Actors and pooled records hold on to their last fighter until the next one comes.
        Assert.InRange(witness.Fallen.Count(fallen => fallen.IsAlive), 0, 2 * actors);
    }

    ulong SumOnScreen(int seconds, int frameRate)
    {
        var fight = CombatManager.GetInstance();
        var waves = Begin();
        CombatShow.GetInstance().Node.Active = true;
        Assert.NotNull(fight.Show);
        var sum = 0ul;
        GameManager.GetInstance().AddFixedStepEvent(Direct);
        while (sum == 0)
            Frame(1.0 / frameRate);
        GameManager.GetInstance().RemoveFixedStepEvent(Direct);
        CombatShow.GetInstance().Node.Active = false;
        return sum;

        void Direct()
        {
            if (fight.Now == seconds * 1000)
                sum = fight.RunningSum;
            waves.Direct();
        }
    }

    static WaveFight Begin() => new(Seed, WaveFight.TurnsOf("鬼火塘"), party);

    /// <summary>Watches without a screen: who serves whom, and that nobody comes back.</summary>
    sealed class Witness : ICombatShow
    {
        readonly HashSet<CombatModule> onStage = [];
        readonly List<CombatMod> dead = [];

        public HashSet<CombatModule> Actors { get; } = [];
        public List<WeakReference> Fallen { get; } = [];

        public void Appear(CombatModule actor)
        {
            Assert.True(onStage.Add(actor), "One actor serves two fighters.");
            Actors.Add(actor);
        }

        public void Leave(CombatModule actor)
        {
            Assert.True(onStage.Remove(actor), "An actor leaves twice.");
            dead.Add(actor.GetCombat());
            Fallen.Add(new WeakReference(actor.GetCombat()));
        }

        public void CheckTheDead()
        {
            Assert.All(dead, fighter =>
                Assert.True(fighter.IsDead() && fighter.GetCombatActionState() >= CombatActionState.Dead && fighter.GetBuffMod().GetBuffs().Count == 0));
            dead.Clear();
        }

        public void CreateEffect(int index, CombatMod user, Vector2 targetPosition) { }
        public void CreateEffect(EffectTemplate template, Vector2 userPosition, Vector2 targetPosition, float scale) { }
        public void CreateWarning(AoeEffect area, Vector2 position, float size, float seconds) { }
        public void CreateNumber(CombatMod target, DamageNumberColor color, int damage, Vector2 position) { }
        public void PlayOnce(int audioIndex) { }
        public void PlayOnce(string clip) { }
    }
}
