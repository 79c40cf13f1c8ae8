using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The damage ranking of a boss that many players fight.</summary>
public sealed class DamageRankDialog : BaseDialog<DamageRankDialog>
{
    readonly WatchedList<Ranked> ranks = new();

    /// <summary>Opens the dialog and requests the ranking.</summary>
    public void Ask(IRequest<Int32Data> question, int value)
    {
        Wait();
        Request(question, value);
    }

    public void Ask(IRequest question)
    {
        Wait();
        Request(question);
    }

    protected override void SetUp()
    {
        ServerMsgManager.GetInstance().On(Messages.GuildShareBossRanks, Fill);
        ServerMsgManager.GetInstance().On(Messages.GuildDungeonDamage, Fill);
    }

    void Wait()
    {
        ranks.Forget();
        Show();
    }

    void Fill(RoleDamageRankListData data)
    {
        var total = Math.Max(1, data.RoleDamageRankValues.Sum(static value => (float)value.Damage));
        ranks.Reset(data.RoleDamageRankValues.OrderByDescending(static value => value.Damage)
            .Select((value, place) => new Ranked(place + 1, value.RoleId, value.RoleName, value.JobIndex, value.SkinIndex,
                $"{Short(value.Damage)}({value.Damage * 100 / total:N1}%)")));
    }

    public static string Short(long damage) => damage switch
    {
        < 1000 => $"{damage:N0}",
        < 1_000_000 => $"{damage / 1000d:N2}K",
        _ => $"{damage / 1_000_000d:N2}M",
    };

    protected override Node Build() => Window("伤害排行", Scroll(Rows<Ranked, RankRow>(RankRow.Height, "还没有人动过手。去开个头?").Shows(ranks)));
}
