using Lantern.Engine.Timing;
using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Game.Look.Scenery;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.World;

namespace Lantern.Gallery.Scenes;

/// <summary>
/// Fights to watch: a party of four beats several waves and a boss, then another party fights in another land. All nine jobs take part.
/// </summary>
public sealed class Fight : GalleryScene
{
    public override float PictureSeconds => 12;

    public override void Build(Node canvas)
    {
        ScreenFit.GetInstance();
        canvas.App.Scene.Attach(new Director());
        canvas.App.Scene.Add(CombatShow.GetInstance());
    }

    /// <summary>Starts the fight of the next party when the previous party has beaten its waves, a swarm and a boss.</summary>
    sealed class Director : Component, IFixedStep
    {
        const int WavesBeforeSwarm = 3;

        /// <summary>The places with their parties. Each boss has so much health that its party needs about half a minute to beat it.</summary>
        static readonly (string Place, int Level, string Boss, int BossHp, string[] Party)[] stops =
        [
            ("鬼火塘", 12, "年兽", 4_500, ["守护者", "游侠", "炎术士", "精灵牧师"]),
            ("千灯谷", 34, "烛龙", 24_000, ["战士", "盗贼", "巫师", "森之灵"]),
            ("龙门", 64, "刑天", 60_000, ["守护者", "风灵", "炎术士", "森之灵"]),
        ];

        WaveFight? fight;
        Node? scenery;
        int stopIndex = -1;

        public void FixedStep()
        {
            if (fight is null || fight.Waves >= WavesBeforeSwarm + 2)
                StartNext();
            fight!.SpawnDue();
        }

        void StartNext()
        {
            stopIndex = (stopIndex + 1) % stops.Length;
            var (name, level, boss, bossHp, party) = stops[stopIndex];
            var place = Shipped.Data.mapNodeTemplates.Named(name);
            scenery?.Destroy();
            ColliderSystem.GetInstance().SetStage(place.mapModuleTemplate);
            CombatShow.GetInstance().ShowScenery(place.mapModuleTemplate);
            scenery = Battleground.Of(place.mapModuleTemplate);
            scenery.SetParent(App.Scene);
            var turns = place.spawnDetail.turnValues;
            // Here, each turn of a place appears as one wave.
            var waves = Enumerable.Range(0, WavesBeforeSwarm).Select(wave => turns[wave % turns.Count]);
            fight = new WaveFight(App.Random.Range(0, int.MaxValue),
                [.. waves, WaveFight.SwarmOf(name), BossTurn(Shipped.Data.worldBossTemplates.Named(boss), level, bossHp)],
                [.. party.Select(job => (job, level))]);
        }

        /// <summary>Returns a wave with a boss that is weak enough for an ordinary party of the level.</summary>
        static TurnValue BossTurn(WorldBossTemplate boss, int level, int hp)
        {
            var states = new MonsterTemplate().GetDefaultBossState(level);
            states[StateType.MaxHp] = hp;
            states[StateType.MaxAttack] /= 2;
            var monster = new MonsterTemplate
            {
                name = boss.name,
                level = level,
                combatModuleTemplate = boss.combatModuleTemplate,
                attackDamageElementType = boss.attackDamageElementType,
                mobSkillDetails = boss.mobSkillDetails.ConvertAll(detail => new MobSkillDetail { skillTemplate = detail.skillTemplate }),
                states = [.. states.Select(state => new KeyValue<StateType, IntValue> { key = state.Key, value = state.Value })],
            };
            return new TurnValue { mobInfoValues = [new() { monsterTemplate = monster }] };
        }
    }
}
