/*
 * Shows who did how much damage to a boss, as a sorted list with shares. Both OpenFor methods
 * clear the old list and show the dialog before they send the caller's request. The answer comes
 * back through one of two messages, which both end in OnRanks and replace the rows.
 */
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The damage ranking of a boss that many players fight.</summary>
public sealed class DamageRankDialog : BaseDialog<DamageRankDialog>
{
    static readonly Color ownColor = Color.FromHex("#33BBFF");

    readonly WatchedList<RankEntry> ranks = new();

    public void OpenFor(IRequest<Int32Data> request, int bossIndex)
    {
        ShowWaiting();
        Request(request, bossIndex);
    }

    public void OpenFor(IRequest request)
    {
        ShowWaiting();
        Request(request);
    }

    protected override void SetUp()
    {
        ServerMsgManager.GetInstance().OnLatest(Messages.GuildShareBossRanks, OnRanks);
        ServerMsgManager.GetInstance().On(Messages.GuildDungeonDamage, OnRanks);
    }

    void ShowWaiting()
    {
        ranks.Forget();
        Show();
    }

    void OnRanks(RoleDamageRankListData data)
    {
        // At least 1, so that a list without any damage gives shares of 0% instead of a division
        // by zero.
        var total = Math.Max(1, data.RoleDamageRankValues.Sum(static value => (float)value.Damage));
        // Damage of 300 and 100 makes a total of 400 and the texts "300(75.0%)" and "100(25.0%)".
        // Equal damage keeps the message's order but still gets different ranks.
        ranks.Reset(data.RoleDamageRankValues.OrderByDescending(static value => value.Damage)
            .Select((value, index) => new RankEntry(index + 1, value.RoleId, value.RoleName, value.JobIndex, value.SkinIndex,
                $"{FormatDamage(value.Damage)}({value.Damage * 100 / total:N1}%)")
                {
                    Color = value.RoleId == SyncUtils.GetInstance().GetRoleId() ? ownColor : null
                }));
    }

    /// <summary>
    /// Picks the unit by size: 950 stays "950", 1500 becomes "1.50K" and 2500000 becomes "2.50M".
    /// </summary>
    public static string FormatDamage(long damage) => damage switch
    {
        < 1000 => $"{damage:N0}",
        < 1_000_000 => $"{damage / 1000d:N2}K",
        _ => $"{damage / 1_000_000d:N2}M",
    };

    protected override Node Build() => Window("伤害排行", Scroll(Rows<RankEntry, RankRow>(RankRow.Height, "还没有人动过手。去开个头?").Shows(ranks)));
}
