using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.World;

/// <summary>The dungeon data from the server: the attempts left today, and the details, best time and ranking of the dungeon that is shown.</summary>
public sealed class DungeonInfoManager : Singleton<DungeonInfoManager>, IStartsWithGame
{
    /// <summary>A dungeon that is more than this many levels above the hero is always marked as too hard.</summary>
    const int MaxLevelsAboveHero = 6;

    static readonly string[] difficulties = ["普通", "困难", "极难", "大师"];

    /// <summary>The dungeons that players can attempt, the easiest first.</summary>
    public readonly WatchedList<RoleDungeonValue> dungeons = RoleInGame.List<RoleDungeonValue>();

    /// <summary>The dungeon details that the server sent most recently.</summary>
    public readonly Watched<RoleDungeonDetailInfo?> detail = RoleInGame.Value<RoleDungeonDetailInfo?>(null);

    /// <summary>When the unfinished run in the dungeon of <see cref="detail"/> expires. Without such a run, this time has already passed.</summary>
    public Deadline RunEnds { get; private set; }

    /// <summary>The index of a dungeon, and the player's best time there at the chosen difficulty, in seconds; 0 = never completed.</summary>
    public readonly Watched<(int Dungeon, int Seconds)> record = RoleInGame.Value((0, 0));

    public readonly WatchedList<RankEntry> ranks = RoleInGame.List<RankEntry>();

    public static IReadOnlyList<string> Difficulties => difficulties;

    /// <summary>
    /// Returns the level of a dungeon, in red if it is too far above the hero's. The permitted difference grows with the level, because
    /// beginners have weak equipment.
    /// </summary>
    public static string LevelText(DungeonTemplate dungeon, string prefix = "Lv.")
    {
        var tolerance = Math.Clamp(dungeon.unlockLevel.Value / 2 - 2, 0, MaxLevelsAboveHero);
        var isTooHigh = RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value < dungeon.unlockLevel.Value - tolerance;
        return isTooHigh ? $"<color=#f33>{prefix}{dungeon.unlockLevel}</color>" : $"{prefix}{dungeon.unlockLevel}";
    }

    public void RequestList()
    {
        Request(Messages.Dungeons);
        RandomShopManager.GetInstance().RequestStatus();
    }

    public void RequestRanks(DungeonTemplate dungeon, int difficulty)
    {
        ranks.Forget();
        RDPUtils.GetInstance().SendQuestion(new Int32Array2Data { Values = { dungeon.index.Value, difficulty } },
            Messages.DungeonRankQuestion, Messages.DungeonRanks);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Dungeons, list => dungeons.Reset(ShownDungeons(list)));
        messages.On(Messages.DungeonDetail, dungeon =>
        {
            RunEnds = Deadline.In(dungeon.DungeonLeftDuring);
            detail.Value = dungeon;
            UpdateAttempts(dungeon);
        });
        messages.OnLatest(Messages.DungeonTime, time =>
        {
            if (time.Values is [var dungeon, var seconds, ..])
                record.Value = (dungeon, seconds);
        });
        messages.OnLatest(Messages.DungeonRanks, ranking => ranks.Reset(ranking.DungeonRankValues.Select(static (rank, index) =>
            new RankEntry(index + 1, rank.RoleId, $"L{rank.RoleUnlockLevel} {rank.RoleName}", rank.JobIndex, rank.SkinIndex, $"{rank.CostTime}s"))));
    }

    /// <summary>Updates the attempts in the list as soon as one has been used or bought.</summary>
    void UpdateAttempts(RoleDungeonDetailInfo newDetail)
    {
        var known = dungeons.FirstOrDefault(known => known.DungeonIndex == newDetail.DungeonIndex);
        if (known is null || (known.LeftTimes, known.LeftResetTimes) == (newDetail.LeftTimes, newDetail.LeftResetTimes))
            return;
        (known.LeftTimes, known.LeftResetTimes) = (newDetail.LeftTimes, newDetail.LeftResetTimes);
        dungeons.NotifyChanged(known);
    }

    /// <summary>Returns the dungeons to show, the easiest first. Leaves out those that the game data doesn't know or that can never be attempted.</summary>
    internal static IEnumerable<RoleDungeonValue> ShownDungeons(RoleDungeonInfo list) => list.RoleDungeonValues
        .Where(static dungeon => ScriptObjectManager.GetInstance().GetDungeonTemplate(dungeon.DungeonIndex) is { defaultTimes.Value: > 0 })
        .OrderBy(static dungeon => dungeon.UnlockLevel).ThenBy(static dungeon => dungeon.DungeonIndex);
}
