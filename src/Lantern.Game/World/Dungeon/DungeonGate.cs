using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// What the server has said of the dungeons: the attempts of the day, and all about the one that the player looks at.
/// </summary>
public sealed class DungeonGate : Singleton<DungeonGate>, IStartsWithGame
{
    /// <summary>In a party heroes get through dungeons that are so much above them at most.</summary>
    const int MostLead = 6;

    static readonly string[] difficulties = ["普通", "困难", "极难", "大师"];

    /// <summary>The easiest first.</summary>
    public readonly WatchedList<RoleDungeonValue> dungeons = RoleInGame.List<RoleDungeonValue>();

    /// <summary>The one that was last told of.</summary>
    public readonly Watched<RoleDungeonDetailInfo?> detail = RoleInGame.Value<RoleDungeonDetailInfo?>(null);

    /// <summary>Until when a run waits there, if one does.</summary>
    public Deadline RunEnds { get; private set; }

    /// <summary>The player's best time where he has last asked for it, in seconds; 0 when he has never got through.</summary>
    public readonly Watched<(int Dungeon, int Seconds)> record = RoleInGame.Value((0, 0));

    public readonly WatchedList<Ranked> ranks = RoleInGame.List<Ranked>();

    public static IReadOnlyList<string> Difficulties => difficulties;

    /// <summary>In red for who had better grow first. Beginners have little to go there with.</summary>
    public static string LevelOf(DungeonTemplate dungeon)
    {
        var lead = Math.Clamp(dungeon.unlockLevel.Value / 2 - 2, 0, MostLead);
        var isTooHigh = RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value < dungeon.unlockLevel.Value - lead;
        return isTooHigh ? $"<color=#f33>Lv.{dungeon.unlockLevel}</color>" : $"Lv.{dungeon.unlockLevel}";
    }

    public void AskForList()
    {
        Request(Messages.Dungeons);
        RandomShopManager.GetInstance().AskForNews();
    }

    public void AskForRanks(DungeonTemplate dungeon, int difficulty)
    {
        ranks.Forget();
        RDPUtils.GetInstance().Ask(new Int32Array2Data { Values = { dungeon.index.Value, difficulty } }, Messages.DungeonRankQuestion, Messages.DungeonRanks);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Dungeons, list => dungeons.Reset(InOrder(list)));
        messages.On(Messages.DungeonDetail, dungeon =>
        {
            RunEnds = Deadline.In(dungeon.DungeonLeftDuring);
            detail.Value = dungeon;
            Count(dungeon);
        });
        messages.On(Messages.DungeonTime, time =>
        {
            if (time.Values is [var dungeon, var seconds, ..])
                record.Value = (dungeon, seconds);
        });
        messages.On(Messages.DungeonRanks, ranking => ranks.Reset(ranking.DungeonRankValues.Select(static (rank, place) =>
            new Ranked(place + 1, rank.RoleId, $"L{rank.RoleUnlockLevel} {rank.RoleName}", rank.JobIndex, rank.SkinIndex, $"{rank.CostTime}s"))));
    }

    /// <summary>The list knows at once of an attempt that was used or bought.</summary>
    void Count(RoleDungeonDetailInfo told)
    {
        var known = dungeons.FirstOrDefault(known => known.DungeonIndex == told.DungeonIndex);
        if (known is null || (known.LeftTimes, known.LeftResetTimes) == (told.LeftTimes, told.LeftResetTimes))
            return;
        (known.LeftTimes, known.LeftResetTimes) = (told.LeftTimes, told.LeftResetTimes);
        dungeons.Tell(known);
    }

    /// <summary>What the game's data doesn't know, or keeps closed, isn't shown.</summary>
    internal static IEnumerable<RoleDungeonValue> InOrder(RoleDungeonInfo list) => list.RoleDungeonValues
        .Where(static dungeon => ScriptObjectManager.GetInstance().GetDungeonTemplate(dungeon.DungeonIndex) is { defaultTimes.Value: > 0 })
        .OrderBy(static dungeon => dungeon.UnlockLevel).ThenBy(static dungeon => dungeon.DungeonIndex);
}
