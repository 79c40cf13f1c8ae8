using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.World;

namespace Lantern.Gallery.Fights;

/// <summary>
/// Simulates a party against one wave of monsters after the other, as on the map. The next wave comes soon after the last monster has died,
/// and dead heroes return after a while. The same seed gives the same fight.
/// </summary>
public sealed class WaveFight
{
    const long BreakMs = 2000;

    /// <summary>Buffs that a lone hero gets before each wave, for health and mana.</summary>
    static readonly string[] potions = ["回春", "凝神"];
    const float PotionSeconds = 30;

    readonly CombatManager fight = CombatManager.GetInstance();
    readonly EncryptionTeamMemberValue[] heroes;
    readonly TurnValue[] turns;

    /// <summary>Time of the fight at which each dead hero returns, in milliseconds; 0 for heroes who are alive.</summary>
    readonly long[] returnTimes;
    long waveStart = -1;
    long nextWaveTime;

    /// <param name="heroes">Job and level of each hero.</param>
    public WaveFight(int seed, IEnumerable<TurnValue> turns, params (string Job, int Level)[] heroes)
    {
        this.turns = [.. turns];
        this.heroes = [.. heroes.Select((hero, number) => Heroes.Create(Shipped.Data, number + 1, hero.Job, hero.Level))];
        returnTimes = new long[heroes.Length];
        DamageManager.GetInstance().ClearAll();
        fight.Begin(seed);
        for (var i = 0; i < heroes.Length; i++)
            BringBack(i);
        Formation.SetPositions([MonsterPosition(0)]);
    }

    /// <summary>Number of waves that have been beaten.</summary>
    public int Waves { get; private set; }

    public int Kills { get; private set; }
    public int Deaths { get; private set; }

    /// <summary>Time spent on these waves, without the breaks between them.</summary>
    public double Seconds { get; private set; }

    /// <summary>Returns the turns of a place on the map. Each of them appears as one wave here.</summary>
    public static IEnumerable<TurnValue> TurnsOf(string place) => Shipped.Data.mapNodeTemplates.Named(place).spawnDetail.turnValues;

    /// <summary>Returns a wave of sixteen ordinary monsters of a place.</summary>
    public static TurnValue SwarmOf(string place)
    {
        const int Size = 16;
        var kinds = TurnsOf(place).SelectMany(static turn => turn.mobInfoValues).Select(static info => info.monsterTemplate)
            .Where(static monster => monster.rarity == Rarity.Normal).ToArray();
        return new() { mobInfoValues = [.. Enumerable.Range(0, Size).Select(mob => new MobInfoValue { monsterTemplate = kinds[mob % kinds.Length] })] };
    }

    /// <summary>Returns a wave that consists of one boss.</summary>
    public static TurnValue BossTurn(FighterTemplate boss) => new()
    {
        mobInfoValues =
        [
            new()
            {
                monsterTemplate = new MonsterTemplate
                {
                    name = boss.name, level = boss.level, combatModuleTemplate = boss.combatModuleTemplate,
                    attackDamageElementType = boss.attackDamageElementType, mobSkillDetails = boss.mobSkillDetails, states = boss.states,
                },
            },
        ],
    };

    /// <summary>Brings back dead heroes, and sends the next wave when it is time. Call it before each fixed step.</summary>
    public void SpawnDue()
    {
        for (var i = 0; i < heroes.Length; i++)
            BringBack(i);
        if (fight.GetCombatMods(CombatTag.Mob).Count > 0)
            return;
        if (waveStart >= 0)
            EndWave();
        if (fight.Now < nextWaveTime)
            return;
        // The heroes of a party heal and protect each other, so only a lone hero needs potions.
        if (heroes.Length == 1 && fight.GetCombatMods(CombatTag.PlayerHero) is { Count: 1 } alone)
            foreach (var potion in potions)
                alone[0].GetBuffMod().AddBuff(alone[0], Shipped.Data.buffTemplates.Named(potion), 1, 1, PotionSeconds);
        Spawn(turns[Waves % turns.Length]);
        waveStart = fight.Now;
    }

    /// <summary>Simulates the fight for some seconds, without a screen.</summary>
    public void Run(double seconds)
    {
        for (var end = fight.Now + (long)(seconds * 1000); fight.Now < end;)
        {
            SpawnDue();
            fight.FixedStep();
        }
    }

    /// <summary>Brings a hero into the fight if it is time. Dead heroes wait longer the higher their level is.</summary>
    void BringBack(int index)
    {
        var member = heroes[index];
        if (IsInFight(member))
            return;
        if (waveStart >= 0 && returnTimes[index] == 0)
        {
            Deaths++;
            returnTimes[index] = fight.Now + 1000 * (member.encryptionRoleStateData.level / 4 + 1);
        }
        if (fight.Now < returnTimes[index])
            return;
        returnTimes[index] = 0;
        Spawn(member, index);
    }

    void EndWave()
    {
        Seconds += (fight.Now - waveStart) / 1000.0;
        Kills += turns[Waves % turns.Length].mobInfoValues.Sum(static info => info.spawnNum.Value);
        Waves++;
        waveStart = -1;
        nextWaveTime = fight.Now + BreakMs;
        Formation.MoveToPositions([MonsterPosition(0)]);
    }

    bool IsInFight(EncryptionTeamMemberValue member)
    {
        foreach (var hero in fight.GetCombatMods(CombatTag.PlayerHero))
            if (hero.GetCombatModule().GetCombatRoleId() == member.encryptionRoleStateData.id)
                return true;
        return false;
    }

    static Vector2 HeroPosition(int index) => new(-3 - index % 2 * 2, 2.4f - index * 1.6f);

    static void Spawn(EncryptionTeamMemberValue member, int index)
    {
        var hero = CombatSpawner.GetInstance().SpawnHero(member, HeroPosition(index))!;
        hero.SetCombatName(member.encryptionRoleStateData.name);
        hero.TeamIndex = index;
        DamageManager.GetInstance().Add(hero);
    }

    static void Spawn(TurnValue turn)
    {
        var index = 0;
        foreach (var info in turn.mobInfoValues)
            for (var i = 0; i < info.spawnNum.Value; i++, index++)
                Spawn(info.monsterTemplate, MonsterPosition(index));
    }

    /// <summary>Returns the position of a monster. Any number of monsters are spread over the right half of the stage.</summary>
    static Vector2 MonsterPosition(int index) => new(3.8f + index % 4 * 1.1f, 2.6f - (index * 0.618f + 0.1f) % 1 * 5);

    static void Spawn(MonsterTemplate monster, Vector2 position)
    {
        var state = new CombatState { combatTag = CombatTag.Mob, level = monster.level.Value, states = monster.GetMonsterState() };
        var actor = CombatSpawner.GetInstance()
            .SpawnCombat(monster.combatModuleTemplate, state, monster.CreateSkills(), position, monster.attackDamageElementType);
        actor.SetCombatName(monster.GetName());
    }
}
