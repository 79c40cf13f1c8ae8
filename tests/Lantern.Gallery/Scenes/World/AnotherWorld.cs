/*
 * Stages the lobby of Another World and the fight against its bosses by feeding hand-made server
 * messages to the game's own dialogs. AnotherWorldLobby.Open sets the local hero, sends the gates,
 * opens the dialog, schedules two clicks and builds the player's info. Change then lets a subclass
 * fill in the party before that info is sent. AnotherWorldFight sends one battle and later calls
 * Finish, where AnotherWorldWon sends it again with dead bosses.
 */
using Lantern.Gallery.Scenes.Account;
using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Gallery.Scenes.World;

/// <summary>The lobby of Another World for a party of four, with the third difficulty and its first gate selected.</summary>
public class AnotherWorldLobby : GameScene
{
    const long OwnId = 1000021;

    public override bool IsAlsoBroad => true;

    protected override void Open()
    {
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(Role(OwnId, "青松", 14, 52, 52).StateData));
        SyncUtils.GetInstance().SetRoleId(OwnId);
        // Makes nine difficulties with four gates each. In odd difficulties the gates get Status
        // 0, 0, 1 and 2, in even ones all get 2. For example, gate 10 becomes id 11 with Index 1,
        // DifficultLevel 3 and Status 1.
        Receive(Messages.AnotherWorldChallenges, new AnotherWorldChallengeList
        {
            AnotherWorldChallengeValues =
            {
                Enumerable.Range(0, 36).Select(static gate => new AnotherWorldChallenge
                    {
                        AnotherWorldChallengeId = gate + 1, Index = 1 + gate % 2, DifficultLevel = gate / 4 + 1,
                        Status = gate / 4 % 2 == 1 ? 2 : gate % 4 == 3 ? 2 : gate % 4 == 2 ? 1 : 0
                    }),
            },
        });
        Open<AnotherWorldDialog>();
        // The difficulty is clicked before the fight row. ElementAt(2) throws if the dialog has
        // fewer than three difficulty rows by then.
        Later(0.3f, static () => Rows<UiAWDifficultItem>().ElementAt(2).Click());
        Later(0.5f, static () => Rows<FightRow>().First().Click());
        var info = new AnotherWorldInfo { MineInfo = Member(OwnId, "青松", 14, 2, 4) };
        Change(info);
        Receive(Messages.AnotherWorld, info);
    }

    protected virtual void Change(AnotherWorldInfo info) =>
        info.TeamInfo = new() { RoleInfos = { info.MineInfo, Member(3, "小满", 5, 1, 5), Member(4, "素秋", 3, 0, 3), Member(5, "墨言", 11, 2, 5) } };

    protected static AnotherWorldRoleInfo Member(long id, string name, int job, int rewards, int challenges) => new()
    {
        RoleId = id, RewardTimes = rewards, ChallengeTimes = challenges, MinChallengeLevel = 8, UnlockLevel = 9,
        RoleBaseInfo = new() { RoleId = id, RoleName = name, RoleJobIndex = job, RoleLevel = 51 },
    };

    /// <summary>
    /// Expects the Button on the same node as the row component, because neither parents nor
    /// children are searched for it.
    /// </summary>
    static IEnumerable<Button> Rows<T>() where T : Component => Find<T>(View<AnotherWorldDialog>().Node).Select(static row => row.Node.GetComponent<Button>()!);

    /// <summary>
    /// Searches depth first in child order, so the results follow the tree from the top. A node
    /// that has the component ends its branch, and a T nested below another T is not returned.
    /// </summary>
    static IEnumerable<T> Find<T>(Node node) where T : Component => node.GetComponent<T>() is { } found ? [found] : node.Children.SelectMany(Find<T>);
}

/// <summary>The lobby while the player is searching for a party. One other player has joined.</summary>
public sealed class AnotherWorldSearch : AnotherWorldLobby
{
    protected override void Change(AnotherWorldInfo info)
    {
        // Set before MineInfo goes into the party list, so the player's entry there carries the
        // flag too.
        info.MineInfo.IsLFG = true;
        info.TeamInfo = new() { RoleInfos = { info.MineInfo, Member(4, "素秋", 3, 2, 5) } };
    }
}

/// <summary>The lobby for a player without a party.</summary>
public sealed class AnotherWorldAlone : AnotherWorldLobby
{
    /// <summary>
    /// Leaves TeamInfo unset, so the message carries no party at all, unlike a party that holds
    /// only the player.
    /// </summary>
    protected override void Change(AnotherWorldInfo info) { }
}

public sealed class AnotherWorldSeekers : AnotherWorldLobby
{
    protected override void Change(AnotherWorldInfo info)
    {
        info.TeamInfo = new() { RoleInfos = { info.MineInfo } };
        // This dialog opens from within Change, so it and its list of seekers are in place before
        // the lobby receives the player's info.
        Open<AnotherWorldLFGRoleListDialog>();
        Receive(Messages.AnotherWorldSeekers, new TeamLFGRoles
        {
            MaxPageIndex = 1,
            MemberBaseInfos = { new[] { ("沈未眠", 3), ("陆青灯", 5), ("顾三更", 11), ("温不语", 6), ("楚拾雪", 9) }.Select(static (role, index) => new RoleBaseInfo
                { RoleId = index + 50, RoleName = role.Item1, RoleJobIndex = role.Item2, RoleLevel = 50 + index % 2 }) },
        });
    }
}

/// <summary>A fight against all bosses of another world.</summary>
public class AnotherWorldFight : InGame
{
    public override float PictureSeconds => 9;

    protected virtual int World => 1;

    protected override void Open()
    {
        base.Open();
        // World picks the template here and also goes into FilterParams, so a subclass that
        // overrides it changes both together. The bosses' hit points fall by 60,000 each from
        // 192,000 and stay positive for up to four bosses (192,000, 132,000, 72,000, 12,000).
        var world = Shipped.Data.anotherWorldMonsterTemplates[World]!;
        var battle = new MPBInfo
        {
            BattleId = 5, FilterType = 4, FilterParams = { World }, LeftDuring = 794,
            TeamMemberValues = { Member(1, "青松", "守护者", 50), Member(3, "小满", "游侠", 50), Member(4, "墨言", "炎术士", 50), Member(5, "素秋", "精灵牧师", 50) },
            BossDamages = { world.monsterTemplates.Select(static (monster, index) =>
                new BossDamage { Index = monster.index.Value, Version = index + 1, BossHP = 192_000 - 60_000 * index, BossMaxHP = 240_000 }) },
        };
        Receive(Messages.AnotherWorldBattle, battle);
        Later(PictureSeconds - 2, () => Finish(battle));
    }

    protected virtual void Finish(MPBInfo battle) { }
}

/// <summary>The victory over the bosses of the second world.</summary>
public sealed class AnotherWorldWon : AnotherWorldFight
{
    protected override int World => 2;

    protected override void Finish(MPBInfo battle)
    {
        // Works on a copy, because the first message object may still be held by the game and
        // should keep its old hit points.
        battle = battle.Clone();
        foreach (var boss in battle.BossDamages)
            boss.BossHP = 0;
        // The names mix items and equipment. FirstOrDefault gives null for a name that is no item,
        // and only then is the equipment searched. The gains are added before the final battle
        // message, so they are already there when it arrives.
        foreach (var (name, number) in new[] { ("附魔石", 4), ("玄晶原石", 3), ("潮音靴子", 1) })
            FightGains.GetInstance().Add(Shipped.Data.itemTemplates.FirstOrDefault(item => item.name == name)
                ?? Shipped.Data.equipmentTemplates.Named(name), number);
        Receive(Messages.AnotherWorldBattle, battle);
    }
}
