using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.World;
using Lantern.Game.RoleModel;

namespace Lantern.Gallery.Fights;

/// <summary>
/// A party against wave after wave, as in the idle adventure: the next one comes soon after the last monster or the last hero has
/// fallen, and with it the fallen heroes stand up again. The same seed gives the same fight.
/// </summary>
public sealed class WaveFight
{
    const long Rest = 2000;

    /// <summary>What a hero drinks who fights alone, before each wave; it heals a hundredth of their life a second.</summary>
    const string Potion = "回春";
    const float PotionTime = 30;

    readonly CombatManager fight = CombatManager.GetInstance();
    readonly EncryptionTeamMemberValue[] heroes;
    readonly TurnValue[] turns;
    long waveBegun = -1;
    long nextWave;

    /// <param name="heroes">Job and level of each.</param>
    public WaveFight(int seed, IEnumerable<TurnValue> turns, params (string Job, int Level)[] heroes)
    {
        this.turns = [.. turns];
        this.heroes = [.. heroes.Select((hero, number) => Heroes.Create(Shipped.World, number + 1, hero.Job, hero.Level))];
        DamageManager.GetInstance().ClearAll();
        fight.Begin(seed);
    }

    /// <summary>Waves that have been beaten, the heroes who have fallen, and the seconds spent fighting.</summary>
    public int Waves { get; private set; }

    public int Deaths { get; private set; }
    public double Seconds { get; private set; }

    /// <summary>The waves of a place of the shipped world.</summary>
    public static IEnumerable<TurnValue> TurnsOf(string place) => Shipped.World.mapNodeTemplates.Named(place).spawnDetail.turnValues;

    /// <summary>Sends the next wave when it is time. Call it before each fixed step.</summary>
    public void Direct()
    {
        if (fight.GetCombatMods(CombatTag.Mob).Count > 0 && fight.GetCombatMods(CombatTag.PlayerHero).Count > 0)
            return;
        if (waveBegun >= 0)
            EndWave();
        if (fight.Now < nextWave)
            return;
        fight.ClearCombat(CombatTag.Mob);
        for (var i = 0; i < heroes.Length; i++)
            if (!IsThere(heroes[i]))
                Spawn(heroes[i], i);
        // A party has better ways to stay alive.
        if (heroes.Length == 1 && fight.GetCombatMods(CombatTag.PlayerHero) is { Count: 1 } alone)
            alone[0].GetBuffMod().AddBuff(alone[0], Shipped.World.buffTemplates.Named(Potion), 1, 1, PotionTime);
        Spawn(turns[Waves % turns.Length]);
        waveBegun = fight.Now;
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

    void EndWave()
    {
        Seconds += (fight.Now - waveBegun) / 1000.0;
        Deaths += heroes.Length - fight.GetCombatMods(CombatTag.PlayerHero).Count;
        if (fight.GetCombatMods(CombatTag.Mob).Count == 0)
            Waves++;
        waveBegun = -1;
        nextWave = fight.Now + Rest;
        // A party goes back to its places, or it would end up in one heap.
        if (heroes.Length > 1)
            foreach (var hero in fight.GetCombatMods(CombatTag.PlayerHero))
                hero.GetCombatModule().GetAiModule().ForceMove(HomeOf(hero.GetCombatModule().TeamIndex));
    }

    bool IsThere(EncryptionTeamMemberValue member)
    {
        foreach (var hero in fight.GetCombatMods(CombatTag.PlayerHero))
            if (hero.GetCombatModule().GetCombatRoleId() == member.encryptionRoleStateData.id)
                return true;
        return false;
    }

    /// <summary>A party stands in two rows, so that each is seen.</summary>
    static Vector2 HomeOf(int number) => new(-3 - number % 2 * 2, 2.4f - number * 1.6f);

    static void Spawn(EncryptionTeamMemberValue member, int number)
    {
        var hero = CombatSpawner.GetInstance().SpawnHero(member, HomeOf(number))!;
        hero.SetCombatName(member.encryptionRoleStateData.name);
        hero.TeamIndex = number;
        // Nobody has sent it home.
        hero.MoveLineColor = default;
        DamageManager.GetInstance().Add(hero);
    }

    static void Spawn(TurnValue turn)
    {
        var place = 0;
        foreach (var info in turn.mobInfoValues)
            for (var i = 0; i < info.spawnNum.Value; i++, place++)
                Spawn(info.monsterTemplate, PlaceOf(place));
    }

    /// <summary>Loosely spread, however many come.</summary>
    static Vector2 PlaceOf(int number) => new(3.8f + number % 4 * 1.1f, 2.6f - (number * 0.618f + 0.1f) % 1 * 5);

    static void Spawn(MonsterTemplate monster, Vector2 place)
    {
        var state = new CombatState { combatTag = CombatTag.Mob, level = monster.level.Value, states = monster.GetMonsterState() };
        var actor = CombatSpawner.GetInstance()
            .SpawnCombat(monster.combatModuleTemplate, state, monster.CreateSkills(), place, monster.attackDamageElementType);
        actor.SetCombatName(monster.GetName());
    }
}
