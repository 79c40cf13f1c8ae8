/*
 * Shows a party of four that moves from place to place without a server. Open builds the party,
 * makes its first member the local hero, sends the join message, opens the panel and attaches
 * SimulatedServer. From then on each fixed step of that component decides whether to send a new
 * place or the next turn of monsters.
 */
using Lantern.Engine.Timing;
using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Hud;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Gallery.Scenes.World;

/// <summary>A party that travels through all lands and fights for a while in each.</summary>
public class Tour : GameScene
{
    static readonly string[] jobs = ["守护者", "游侠", "炎术士", "精灵牧师"];

    public override float PictureSeconds => 5;

    /// <summary>One place in each land, in the order of the journey.</summary>
    protected virtual string[] Places => ["青石桥", "竹林小径", "狼啸谷", "黑风寨", "蜃楼", "千灯谷", "雪狼窟", "贝壳滩", "雷鸣谷", "龙门"];

    protected override void Open()
    {
        // ToList builds the members once, so the hero's state, the role id and the team message
        // all use the same objects.
        var party = jobs.Select(Member).ToList();
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(party[0].StateData));
        SyncUtils.GetInstance().SetRoleId(party[0].StateData.Id);
        Receive(Messages.JoinGame, new RoleJoinGameData
        {
            TeamData = new TeamData { Version = 1, TeamMemberValues = { party } }, ChallengeValue = 140, ChallengeMaxValue = 200
        });
        Open<InGamePanel>();
        App.Current.Scene.Attach(new SimulatedServer([.. Places.Select(Shipped.Data.mapNodeTemplates.Named)]));
    }

    /// <summary>
    /// Ids start at 1 in the order of jobs. Only skills whose key is at most 20, the level of all
    /// members, are given.
    /// </summary>
    static TeamMemberValue Member(string jobName, int index)
    {
        const int Level = 20;
        var job = Shipped.Data.jobTemplates.Named(jobName);
        return new TeamMemberValue
        {
            StateData = new RoleStateData
            {
                Id = index + 1, Name = job.GetName(), JobId = job.index.Value, Level = Level, UnlockLevel = Level, Strength = Level,
                Dexterity = Level, Intelligence = Level
            },
            SkillData = new RoleSkillData
            {
                RoleSkillValues = { job.skillTemplates.Where(static skill => skill.key.Value <= Level)
                    .Select(static skill => new RoleSkillValue { SkillIndex = skill.value.index.Value, SkillLearnLevel = 2, SkillUnlockLevel = 2 }) },
                RoleJobValues = { new RoleJobValue { JobIndex = job.index.Value, JobLevel = Level } },
            },
        };
    }

    /// <summary>Simulates the server: sends the next place after some seconds, and the next turn of monsters when all are dead.</summary>
    sealed class SimulatedServer(MapNodeTemplate[] places) : Component, IFixedStep
    {
        const int SecondsPerPlace = 10;

        /// <summary>
        /// Is at least 1 whenever ReceiveMap runs, because secondsLeft starts at zero and the first
        /// step therefore always changes the place.
        /// </summary>
        int visitedPlaces;
        int turn;
        float secondsLeft;

        /// <summary>
        /// A change of place comes before the check for dead monsters, so one step sends at most
        /// one map. That check requires a non-empty list, because All is true for an empty one and
        /// a place without monsters would get a new wave on every step.
        /// </summary>
        public void FixedStep()
        {
            // There is no server, so hide the notices of requests that wait for an answer.
            RequestTextDialog.GetInstance().Hide();
            secondsLeft -= App.Clock.FixedDelta;
            if (secondsLeft <= 0)
            {
                secondsLeft = SecondsPerPlace;
                visitedPlaces++;
                ReceiveMap(Messages.MapChange);
            }
            else if (SpawnUtil.GetInstance().GetRoleMapData() is { MobDamages: { Count: > 0 } mobs } && mobs.All(static mob => mob.MobLeftNum == 0))
                ReceiveMap(Messages.NextWave);
        }

        void ReceiveMap(IServerMessage<RoleMapData> message)
        {
            // Starts again at the first place after the last: with ten places, visit 11 gives
            // index 0.
            var place = places[(visitedPlaces - 1) % places.Length];
            var turns = place.spawnDetail.turnValues;
            // The turn counter is raised here, before it picks the monsters below, and never goes
            // back at a new place. With three turns, the first map has TurnCounter 1 and uses
            // turns[1], the third uses turns[0].
            var map = new RoleMapData { MapIndex = place.index.Value, TurnCounter = ++turn, SpawnDelay = 2 };
            // Without turns the map is sent with no monsters, which also avoids a remainder by
            // zero.
            if (turns.Count > 0)
                map.MobDamages.Add(turns[turn % turns.Count].mobInfoValues.Select(static mob =>
                    new MobDamage { MobIndex = mob.monsterTemplate.index.Value, MobLeftNum = mob.spawnNum.Value }));
            Receive(message, map);
        }
    }
}
