using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.World;
using Lantern.Game.RoleModel;

namespace Lantern.Gallery.Fights;

/// <summary>
/// A party against wave after wave, as in the idle adventure: the next wave comes soon after the last monster has fallen, and the
/// fallen heroes stand up again with it. The same seed gives the same fight.
/// </summary>
public sealed class WaveFight
{
    const long Rest = 1500;

    readonly CombatManager fight = CombatManager.GetInstance();
    readonly List<EncryptionTeamMemberValue> heroes;
    readonly TurnValue[] turns;
    long waveBegun, nextWave;

    /// <param name="heroes">Job and level of each.</param>
    public WaveFight(int seed, TurnValue[] turns, params (string Job, int Level)[] heroes)
    {
        this.turns = turns;
        this.heroes = [.. heroes.Select((hero, number) => Heroes.Create(Shipped.World, number + 1, hero.Job, hero.Level))];
        fight.Begin(seed);
    }

    /// <summary>Waves that have been beaten, the seconds that they took, and the heroes who fell.</summary>
    public int Waves { get; private set; }

    public double FightSeconds { get; private set; }
    public int Deaths { get; private set; }

    public IReadOnlyList<EncryptionTeamMemberValue> Party => heroes;

    public static TurnValue[] TurnsOf(string place) => [.. Shipped.World.mapNodeTemplates.Named(place).spawnDetail.turnValues];

    /// <summary>Call it before each fixed step.</summary>
    public void Direct()
    {
        var mobs = fight.GetCombatMods(CombatTag.Mob).Count;
        if (mobs > 0 && fight.GetCombatMods(CombatTag.PlayerHero).Count > 0)
            return;
        if (nextWave == 0)
        {
            nextWave = fight.Now + Rest;
            if (mobs == 0 && waveBegun > 0)
            {
                Waves++;
                FightSeconds += (fight.Now - waveBegun) / 1000.0;
            }
        }
        if (fight.Now < nextWave)
            return;
        nextWave = 0;
        waveBegun = fight.Now;
        fight.ClearCombat(CombatTag.Mob);
        RaiseHeroes();
        SpawnWave(turns[Waves % turns.Length]);
    }

    /// <summary>Fights without a screen.</summary>
    public void Run(double seconds)
    {
        for (var end = fight.Now + (long)(seconds * 1000); fight.Now < end;)
        {
            Direct();
            fight.FixedStep();
        }
    }

    void RaiseHeroes()
    {
        for (var i = 0; i < heroes.Count; i++)
        {
            var id = heroes[i].encryptionRoleStateData.id;
            if (fight.GetCombatMods(CombatTag.PlayerHero).Any(hero => hero.GetCombatModule().GetCombatRoleId() == id))
                continue;
            if (waveBegun > Rest + 100)
                Deaths++;
            var hero = CombatSpawner.GetInstance().SpawnHero(heroes[i], new Vector2(-4.5f + i % 2 * 1.5f, 2 - i * 1.3f))!;
            hero.SetCombatName(heroes[i].encryptionRoleStateData.name);
            hero.TeamIndex = i;
            DamageManager.GetInstance().Add(hero);
        }
    }

    void SpawnWave(TurnValue turn)
    {
        var place = 0;
        foreach (var info in turn.mobInfoValues)
            for (var i = 0; i < info.spawnNum.Value; i++, place++)
                Spawn(info.monsterTemplate, new Vector2(4 + place % 3 * 1.2f, 2.5f - place * 1.1f % 5));
    }

    static void Spawn(MonsterTemplate monster, Vector2 place)
    {
        var state = new CombatState { combatTag = CombatTag.Mob, level = monster.level.Value, states = monster.GetMonsterState() };
        var actor = CombatSpawner.GetInstance()
            .SpawnCombat(monster.combatModuleTemplate, state, monster.CreateSkills(), place, monster.attackDamageElementType);
        actor.SetCombatName(monster.GetName());
        actor.MoveType = monster.mobMoveType;
    }
}
