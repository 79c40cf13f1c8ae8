/*
 * Lists the damage ranking of one boss: Ask requests it, and the handler from SetUp turns the
 * answer into the rows that Build shows.
 */
using Lantern.Game.Social;

namespace Lantern.Game.Challenges;

/// <summary>Who has dealt most to a boss of the world, since it came.</summary>
public sealed class WorldBossRankDialog : BaseDialog<WorldBossRankDialog>
{
    readonly WatchedList<Ranked> places = new();

    protected override void SetUp() => ServerMsgManager.GetInstance().On(Messages.WorldBossRanks, info => places.Reset(info.DamageRankValues.Select(static place =>
        new Ranked(place.Rank, place.RoleId, place.RoleName, place.JobIndex, place.SkinIndex, $"{place.RankValue / WorldBossManager.ScoreRate:N0}"))));

    public void Ask(int boss)
    {
        // Comes first, so that the ranking of the boss asked for before doesn't stay visible until
        // the answer arrives.
        places.Forget();
        Show();
        Request(Messages.WorldBossRanks, boss);
    }

    protected override Node Build() => Window("排行", Scroll(Rows<Ranked, RankRow>(RankRow.Height, "榜上还有空位。").Shows(places)));
}
