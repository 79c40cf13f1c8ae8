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

    /// <summary>Another dungeon is open by now, and the player hasn't looked.</summary>
    public readonly Watched<bool> hasOpened = new(false);

    public static IReadOnlyList<string> Difficulties => difficulties;

    /// <summary>The level of heroes who get through it in a party. Beginners have little to go there with.</summary>
    public static int LevelFor(DungeonTemplate dungeon) => dungeon.unlockLevel.Value - Math.Clamp(dungeon.unlockLevel.Value / 2 - 2, 0, MostLead);

    /// <summary>In red for who had better grow first.</summary>
    public static string LevelOf(DungeonTemplate dungeon)
    {
        var isTooHigh = RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value < LevelFor(dungeon);
        return isTooHigh ? $"<color=#f33>Lv.{dungeon.unlockLevel}</color>" : $"Lv.{dungeon.unlockLevel}";
    }

    /// <summary>Those that he can enter and has grown up to.</summary>
    static int Open
    {
        get
        {
            var (level, soul) = (RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0, RoleManager.GetInstance().SoulLevel);
            return ScriptObjectManager.GetInstance().GetDungeonTemplates()
                .Count(dungeon => dungeon.defaultTimes.Value > 0 && dungeon.unlockLevel.Value <= soul && LevelFor(dungeon) <= level);
        }
    }

    static string SeenKey => $"DungeonsSeen{SyncUtils.GetInstance().GetRoleId()}";

    public void AskForList()
    {
        Request(Messages.Dungeons);
        RandomShopManager.GetInstance().AskForNews();
    }

    /// <summary>He looks at the list of them, or stands before one.</summary>
    public void SeeOpened()
    {
        App.Current.Preferences.SetInt(SeenKey, Open);
        App.Current.Preferences.Save();
        hasOpened.Value = false;
    }

    public void AskForRanks(DungeonTemplate dungeon, int difficulty)
    {
        ranks.Forget();
        RDPUtils.GetInstance().Ask(new Int32Array2Data { Values = { dungeon.index.Value, difficulty } }, Messages.DungeonRankQuestion, Messages.DungeonRanks);
    }

    protected override void Init()
    {
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => hasOpened.Value = Open > App.Current.Preferences.GetInt(SeenKey));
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
