/*
 * Builds scenes around the treasure boxes of one map place by feeding made-up server messages to
 * the client. The base scene opens the place, sends its box counts and schedules Play for three
 * seconds before PictureSeconds; subclasses override Play to open a dialog or send the messages of
 * their situation. Box, Party and Rivals build the values these messages share. Heroes have ids
 * from 1 and rivals from 11, so both sides can appear in one battle without a clash.
 */
using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.World;
using Proto;

namespace Lantern.Gallery.Scenes.World;

/// <summary>A place with treasure boxes, which are shown at the edge of the stage.</summary>
public class TreasurePlace : InGame
{
    /// <summary>
    /// Rivals picks from these by position, so there must be at least as many jobs as rival names.
    /// </summary>
    static readonly string[] jobs = ["战士", "巫师", "盗贼", "精灵牧师"];

    protected override string Place => "蝎尾丘";

    /// <summary>
    /// Being static, this can't read the overridable Place, so the name stands here again and both
    /// must change together. Named throws if the game data has no such place.
    /// </summary>
    protected static int PlaceIndex => Shipped.Data.mapNodeTemplates.Named("蝎尾丘").index.Value;

    protected override void Open()
    {
        base.Open();
        Receive(Messages.MapBoxDisplay, new MapBoxDisplayInfo { MapIndex = PlaceIndex, Progress = 7, MaxProgress = 10, MineBoxNumber = 3, OtherBoxNumber = 8 });
        Later(PictureSeconds - 3, Play);
    }

    protected virtual void Play() { }

    /// <summary>
    /// Value holds hundredths of a percent: 104 percent becomes 10400. Without secondsLeft,
    /// CloseLeftDuring is 0.
    /// </summary>
    protected static MapCompleteBoxValue Box(int id, int rarity, int percent, int secondsLeft = 0) =>
        new() { BoxId = id, MapIndex = PlaceIndex, Rarity = rarity, Value = percent * 100, CloseLeftDuring = secondsLeft };

    /// <summary>
    /// Ids follow from the position, so Party(3) yields the same ids 1 to 3 as Party(4). Sizes
    /// above four still give four members.
    /// </summary>
    protected static IEnumerable<TeamMemberValue> Party(int size) =>
        new[] { ("青松", "守护者"), ("小满", "游侠"), ("墨言", "炎术士"), ("月白", "精灵牧师") }.Take(size)
            .Select(static (hero, index) => Member(index + 1, hero.Item1, hero.Item2));

    protected static IEnumerable<TeamMemberValue> Rivals(int size) =>
        new[] { "沈未眠", "陆青灯", "顾三更", "温不语" }.Take(size).Select(static (name, index) => Member(index + 11, name, jobs[index]));
}

public sealed class OwnTreasureBoxes : TreasurePlace
{
    protected override void Play()
    {
        // The dialog opens first, so that the messages below reach it while it is shown.
        Open<MapTreasureDialog>();
        Receive(Messages.Vip, new Int32Array2Data { Values = { 6, 23 } });
        Receive(Messages.FinishedMapBoxes,
            new MapCompleteBoxList { MapCompleteBoxValues = { Box(1, 0, 104), Box(2, 1, 146, 312), Box(3, 4, 395, 1473), Box(4, 2, 209) } });
    }
}

public class OthersTreasureBoxes : TreasurePlace
{
    protected override void Play()
    {
        Open<OtherMapTreasureDialog>();
        // Rivals and boxes are paired by index, so both lists need the same length. The attack
        // power rises from 380 to 500, and the first and third rival have a guild.
        var rivals = Rivals(4).Select(static rival => rival.StateData).ToList();
        var boxes = new[] { Box(1, 0, 104, 100), Box(2, 3, 291), Box(3, 1, 121), Box(4, 5, 624) };
        Receive(Messages.OtherMapBoxes, new MapRoleCompleteBoxList
        {
            MaxPageIndex = 1, Tickets = 3, MaxTickets = 5, RecoverDuring = 4_211,
            MapCompleteBoxLists =
            {
                rivals.Select((rival, index) => new MapCompleteBoxList
                {
                    RoleId = rival.Id, RoleName = rival.Name, JobIndex = rival.JobId, UnlockLevel = rival.UnlockLevel, AttackPower = 380 + 40 * index,
                    GuildName = index % 2 == 0 ? "守灯人" : "", MapCompleteBoxValues = { boxes[index] },
                }),
            },
        });
    }
}

public sealed class RobberyChoice : OthersTreasureBoxes
{
    protected override void Play()
    {
        // The base scene has to deliver the boxes first, because First throws when no box of
        // rarity 3 is in the manager. It finds the one of the second rival, with 291 percent.
        base.Play();
        View<MapBoxRobberySelectDialog>()
            .Show(MapBoxManager.GetInstance().boxesOfOthers.items.First(static owner => owner.MapCompleteBoxValues[0].Rarity == 3).MapCompleteBoxValues[0]);
    }
}

public sealed class TreasureFound : TreasurePlace
{
    /// <summary>
    /// Index and type of each item are looked up by name, so a renamed item fails with an exception
    /// instead of showing something else.
    /// </summary>
    protected override void Play() => Receive(Messages.BoxReward, new BoxRewardInfo
    {
        RewardsType = 1, RewardsPercent = 25,
        RewardItemValues =
        {
            new[] { ("白银原石", 4), ("附魔石", 1), ("藏宝图残片", 1) }.Select(static found => new RewardItemValue
                {
                    ItemIndex = Shipped.Data.itemTemplates.Named(found.Item1).index.Value,
                    ItemType = (int)Shipped.Data.itemTemplates.Named(found.Item1).itemType, ItemNum = found.Item2
                }),
        },
    });
}

/// <summary>Two parties that fight for a treasure box.</summary>
public class Robbery : TreasurePlace
{
    /// <summary>
    /// With 16 seconds, the battle message comes after 7 and Play after 13, which leaves the fight
    /// six seconds before a subclass steps in.
    /// </summary>
    public override float PictureSeconds => 16;

    protected override void Open()
    {
        base.Open();
        Later(PictureSeconds - 9, static () => Receive(Messages.BoxBattle, new BoxBattleInfo
        {
            Version = 1, LeftDuring = 180, RobberyType = 25, MineTeamMemberValues = { Party(4) }, EnemyTeamMemberValues = { Rivals(4) },
        }));
    }
}

public sealed class RobberyWon : Robbery
{
    /// <summary>
    /// Play starts at 13 seconds, so the victory comes at about 15.3, shortly before the 16 of
    /// PictureSeconds.
    /// </summary>
    protected override void Play() => Later(2.3f, static () => MapBoxBattleManager.GetInstance().PkDone(true));
}

/// <summary>Two parties that gather for a fight. Until everyone has arrived, the hero goes on fighting monsters.</summary>
public sealed class RivalsComing : TreasurePlace
{
    protected override void Play()
    {
        var rivals = Rivals(4).ToList();
        Receive(Messages.MapBattle, new MapBattleStatus
        {
            Version = 1, ChallengerRoleId = 1, TargetRoleId = rivals[0].StateData.Id,
            ChallengerTeamMembers = { Party(4).Select(static hero => new MapBattleTeamMemberValue { RoleId = hero.StateData.Id }) },
            EnemiesTeamMembers = { rivals.Select(static rival => new MapBattleTeamMemberValue { RoleId = rival.StateData.Id }) },
        });
        // Three of the eight announced fighters arrive. The fourth hero and all rivals stay
        // missing, which keeps the gathering unfinished.
        foreach (var hero in Party(3))
            Receive(Messages.MapBattleFighter, hero);
    }
}

/// <summary>The world map, with the places where treasure boxes are waiting.</summary>
public sealed class TreasureMap : TreasurePlace
{
    protected override void Play()
    {
        // The panel is opened before its box numbers arrive. They repeat those of the base scene:
        // progress 7 of 10, three own boxes and eight of others.
        Open<WorldMapPanel>();
        Receive(Messages.OwnMapBox, new MapBoxInfo
        {
            MapProgressBoxValues = { new MapProgressBoxValue { MapIndex = PlaceIndex, Progress = 7, MaxProgress = 10 } },
            MapCompleteBoxInfos = { new MapCompleteBoxInfo { MapIndex = PlaceIndex, Number = 3 } },
            OtherPlayerMapCompleteBoxInfos = { new MapCompleteBoxInfo { MapIndex = PlaceIndex, Number = 8 } },
            OtherPlayerMapGoodBoxInfos = { new MapCompleteBoxInfo { MapIndex = PlaceIndex, Number = 2 } },
        });
    }
}
