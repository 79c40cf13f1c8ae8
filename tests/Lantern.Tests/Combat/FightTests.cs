/*
 * Runs seeded wave fights to the end and compares or inspects what they leave behind. The
 * determinism test takes a FightHash from a fight without a display, then replays the fight with
 * the display on at several frame rates and expects the same hash at the same fight time. The leak
 * test puts RecordingShow in place of the display, so that each Appear and Leave is checked as it
 * happens, while CheckDeadFighters looks at the fallen once a minute.
 */
using System.Numerics;
using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Rules.Data.Views;

namespace Lantern.Tests.Combat;

/// <summary>Tests whole fights: the same seed gives the same fight, and an hour of fights leaks nothing.</summary>
public sealed class FightTests : HeadlessApp
{
    const int Seed = 7;
    static readonly (string, int)[] party = [("守护者", 12), ("游侠", 12), ("炎术士", 12), ("精灵牧师", 12)];

    [Fact]
    public void Same_seed_gives_the_same_fight_at_any_frame_rate_with_or_without_a_screen()
    {
        const int Seconds = 40;
        var fightWithoutScreen = Begin();
        fightWithoutScreen.Run(Seconds);
        var expected = CombatManager.GetInstance().FightHash;
        Assert.True(fightWithoutScreen.Waves > 0, "Something has happened.");
        // A fixed step lasts 0.025 seconds. A frame is longer than that at 30 frames a second and
        // shorter at 60 and 144, so the number of steps per frame varies while the fight must not.
        foreach (var frameRate in new[] { 30, 60, 144 })
            Assert.Equal(expected, HashOnScreen(Seconds, frameRate));
    }

    [Fact]
    public void Random_numbers_of_fights_depend_on_the_seed_of_the_app()
    {
        Assert.NotEqual(FirstNumber(1), FirstNumber(2));

        static float FirstNumber(int seed)
        {
            // The number is read before the nested app is disposed, so each seed is tested in an
            // app of its own.
            using var game = new HeadlessApp(seed);
            return CombatManager.GetInstance().Random.Value;
        }
    }

    [Fact]
    public void An_hour_of_fights_reuses_actors_and_releases_dead_fighters()
    {
        var fight = Begin();
        var show = new RecordingShow();
        CombatManager.GetInstance().Show = show;
        fight.Run(600);
        // Ten minutes serve as warm-up. After that the set of actors must not grow, which shows
        // that new fighters get actors already used.
        var actorCount = show.Actors.Count;
        for (var minute = 10; minute < 60; minute++)
        {
            fight.Run(60);
            show.CheckDeadFighters();
        }
        Assert.True(fight.Waves > 100);
        Assert.Equal(actorCount, show.Actors.Count);
        // CheckDeadFighters has just emptied its list of strong references, so only the game
        // itself can still keep fallen fighters alive through this collection.
        GC.Collect();
        // Actors and pooled records keep a reference to their last fighter until they get the next one.
        Assert.InRange(show.Fallen.Count(fallen => fallen.IsAlive), 0, 2 * actorCount);
    }

    ulong HashOnScreen(int seconds, int frameRate)
    {
        var combat = CombatManager.GetInstance();
        var waveFight = Begin();
        CombatShow.GetInstance().Node.Active = true;
        Assert.NotNull(combat.Show);
        // Zero means that the wanted time has not been reached yet; the loop below draws frames
        // until Step stores a hash.
        var hash = 0ul;
        GameManager.GetInstance().AddFixedStepEvent(Step);
        while (hash == 0)
            Frame(1.0 / frameRate);
        // Step holds on to this waveFight, so it must be removed before the next frame rate starts
        // a fight of its own.
        GameManager.GetInstance().RemoveFixedStepEvent(Step);
        CombatShow.GetInstance().Node.Active = false;
        return hash;

        void Step()
        {
            // Now counts milliseconds: for 40 seconds the hash is taken at 40000, before this
            // step's spawns are added.
            if (combat.Now == seconds * 1000)
                hash = combat.FightHash;
            waveFight.SpawnDue();
        }
    }

    static WaveFight Begin() => new(Seed, WaveFight.TurnsOf("鬼火塘"), party);

    /// <summary>Replaces the display. Records the actors that appear and leave, and checks that dead fighters stay dead.</summary>
    sealed class RecordingShow : ICombatShow
    {
        readonly HashSet<CombatModule> onStage = [];
        /// <summary>
        /// Strong references, held only until the next CheckDeadFighters. If they stayed, every
        /// fighter would survive the collection and the leak check would fail.
        /// </summary>
        readonly List<CombatMod> newlyDead = [];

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
            // The fighter itself is stored, not the actor, because the actor may serve another
            // fighter by the time of the check.
            newlyDead.Add(actor.GetCombat());
            Fallen.Add(new WeakReference(actor.GetCombat()));
        }

        public void CheckDeadFighters()
        {
            // Beyond being dead, a fighter must not have fallen back to an earlier action state or
            // have kept or gained a buff.
            Assert.All(newlyDead, fighter =>
                Assert.True(fighter.IsDead() && fighter.GetCombatActionState() >= CombatActionState.Dead && fighter.GetBuffMod().GetBuffs().Count == 0));
            newlyDead.Clear();
        }

        public void ShowLeap(CombatMod user, CombatMod other, Vector2 position) { }
        public void ShowStrike(CombatMod user) { }
        public void CreateEffect(int index, CombatMod user, Vector2 targetPosition) { }
        public void CreateEffect(EffectTemplate template, Vector2 userPosition, Vector2 targetPosition, float hitSize) { }
        public void CreateWarning(AoeEffect area, Vector2 position, float size, float seconds) { }
        public void CreateNumber(CombatMod target, DamageNumberColor color, int damage, Vector2 position) { }
        public void PlayOnce(int audioIndex) { }
        public void PlayOnce(string clip) { }
    }
}
