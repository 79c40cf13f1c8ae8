namespace Lantern.LocalServer.Features;

/// <summary>Builds the ranking messages of fights.</summary>
static class FightRanks
{
    /// <summary>Returns the ranking that is shown during a fight.</summary>
    public static RoleTempRank Live(Session session, int fightIndex, IEnumerable<(long Role, long Value)> ranking) => new()
    {
        MarkIndex = fightIndex,
        RoleTempRankValues =
        {
            WithRanks(session, ranking).Select(entry => new RoleTempRankValue
            {
                RoleId = entry.Role.Id, RoleName = entry.Role.Name, RoleJobIndex = entry.Role.JobId,
                RoleSkinIndex = entry.Role.SkinIndex, RankValue = entry.Value,
                RedStarNumber = ItemUtil.GetInstance().CountRedStars(session.For(entry.Role.Id).Role.RoleEquipmentData),
            }),
        },
    };

    /// <summary>Returns the ranking that players can open after a fight.</summary>
    public static DamageRankInfo Final(Session session, int fightIndex, IEnumerable<(long Role, long Value)> ranking) => new()
    {
        ActiveIndex = fightIndex,
        DamageRankValues =
        {
            WithRanks(session, ranking).Select(static entry => new DamageRankValue
            {
                RoleId = entry.Role.Id, RoleName = entry.Role.Name, RoleUnlockLevel = entry.Role.SoulLevel, JobIndex = entry.Role.JobId,
                SkinIndex = entry.Role.SkinIndex,
                RankValue = entry.Value, Rank = entry.Rank,
            }),
        },
    };

    /// <summary>Returns a ranking by damage, for example of a day or a week. The entries can be in any order.</summary>
    public static RoleDamageRankListData ByDamage(Session session, IEnumerable<(long Role, long Damage)> all) => new()
    {
        RoleDamageRankValues =
        {
            WithRanks(session, all.Where(static entry => entry.Damage > 0).OrderByDescending(static entry => entry.Damage))
                .Select(static entry => new RoleDamageRankValue
                {
                    RoleId = entry.Role.Id, RoleName = entry.Role.Name, JobIndex = entry.Role.JobId, SkinIndex = entry.Role.SkinIndex,
                    Damage = entry.Value, Rank = entry.Rank
                }),
        },
    };

    /// <summary>Adds the rank and the public data of each role. Leaves out deleted roles.</summary>
    static IEnumerable<(RoleCard Role, long Value, int Rank)> WithRanks(Session session, IEnumerable<(long Role, long Value)> ranking) => ranking
        .Where(entry => session.Exists(entry.Role))
        .Select((entry, index) => (RoleCard.Of(session.For(entry.Role)), entry.Value, index + 1));
}
