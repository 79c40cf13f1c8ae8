using System.Numerics;
using Lantern.Game.Combat;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>
/// Plays the game alone with one hero: fights the monsters that the server sends with the game's combat code, and travels on when a new place
/// is unlocked. Needs a running <see cref="HeadlessApp"/>.
/// </summary>
sealed class SoloPlay
{
    readonly Player player;
    readonly ManualTime time;
    readonly CombatManager fight = CombatManager.GetInstance();
    RoleMapData map;
    int heroLevel;

    public SoloPlay(Player player, ManualTime time, RoleMapData map)
    {
        (this.player, this.time, this.map) = (player, time, map);
        fight.Begin(1);
    }

    public double MinutesFought => fight.Now / 60_000.0;

    /// <summary>Plays until the hero reaches the level or the fights have taken that many minutes in total. Returns the hero's level.</summary>
    public int Play(int targetLevel, double maxMinutes)
    {
        while (true)
        {
            var state = AdaptToLevel();
            if (state.Level >= targetLevel || MinutesFought >= maxMinutes)
                return state.Level;
            if (TravelFurther(state) || state.Level != heroLevel)
                SpawnHero();
            heroLevel = state.Level;
            Fight(maxMinutes);
            foreach (var mob in map.MobDamages)
                mob.MobLeftNum = 0;
            player.SendTcp(Messages.MapReport, map);
            map = player.ReceiveNext(Messages.NextWave);
        }
    }

    /// <summary>Gives the hero the skills and equipment that are usual at its level, and returns its state.</summary>
    RoleStateData AdaptToLevel()
    {
        RoleStateData state = new();
        player.RunOnServer(session =>
        {
            ComputerPlayers.AdaptToLevel(session);
            state = session.Role.StateData;
        });
        return state;
    }

    /// <summary>Travels to the most advanced place that is open to the hero. Returns false if the hero is there already.</summary>
    bool TravelFurther(RoleStateData state)
    {
        var root = DataTemplate.Shipped.mapNodeTemplates[map.MapIndex]!.GetRoot();
        var goal = DataTemplate.Shipped.mapNodeTemplates.Where(place => place.spawnDetail.turnValues.Count > 0 && place.challengeValueModify.Value >= 0
            && place.unlockLevel.Value <= state.Level && place.attackPower.Value <= state.AttackPower && place.GetRoot() == root)
            .MaxBy(place => place.unlockLevel.Value)!;
        if (goal.index.Value == map.MapIndex)
            return false;
        player.SendTcp(Messages.Travel, new Int32Data { Value = goal.index.Value });
        for (map = player.ReceiveNext(Messages.MapChange); map.ChangeMapIndexes.Count > 0; map = player.ReceiveNext(Messages.MapChange))
            RunFor(3);
        return true;
    }

    /// <summary>
    /// Fights one turn as in the game: all its monsters appear around one random spawn point, and the hero keeps the state from the previous turn. A
    /// dead hero returns after some seconds.
    /// </summary>
    void Fight(double maxMinutes)
    {
        RunFor(map.SpawnDelay);
        var stage = DataTemplate.Shipped.mapNodeTemplates[map.MapIndex]!.mapModuleTemplate;
        var point = stage.spawnPoints[fight.Random.Range(0, stage.spawnPoints.Length)];
        foreach (var mob in map.MobDamages)
            for (var i = 0; i < mob.MobLeftNum; i++)
                Spawn(DataTemplate.Shipped.monsterTemplates[mob.MobIndex]!, point + fight.Random.InsideUnitCircle * 1.5f);
        while (fight.GetCombatMods(CombatTag.Mob).Count > 0 && MinutesFought < maxMinutes)
        {
            if (fight.GetCombatMods(CombatTag.PlayerHero).Count == 0)
            {
                RunFor(1 + heroLevel / 4);
                SpawnHero();
            }
            RunFor(0.5f);
        }
    }

    /// <summary>Spawns the hero at full health with its current skills and equipment.</summary>
    void SpawnHero()
    {
        TeamMemberValue hero = new();
        player.RunOnServer(session => hero = Parties.Snapshot(session, session.RoleId).Clone());
        fight.ClearCombat(CombatTag.PlayerHero);
        CombatSpawner.GetInstance().SpawnHero(EncryptionUtils.GetInstance().EncryptionTeamMemberValue(hero),
            DataTemplate.Shipped.mapNodeTemplates[map.MapIndex]!.mapModuleTemplate.heroSpawnPoint);
    }

    static void Spawn(MonsterTemplate monster, Vector2 position) => CombatSpawner.GetInstance().SpawnCombat(monster.combatModuleTemplate,
        new CombatState { combatTag = CombatTag.Mob, level = monster.level.Value, states = monster.GetMonsterState() },
        monster.CreateSkills(), position, monster.attackDamageElementType);

    void RunFor(float seconds)
    {
        for (var step = 0; step < seconds * 50; step++)
            fight.FixedStep();
        time.Advance(TimeSpan.FromSeconds(seconds));
    }
}
