namespace Lantern.LocalServer.Features;

/// <summary>Builds the ranking messages of fights.</summary>
static class FightRanks
{
    /// <summary>Returns the ranking that is shown during a fight.</summary>
    public static RoleTempRank Live(Session session, int fight, IEnumerable<(long Role, long Value)> ranking) => new()
    {
        MarkIndex = fight,
        RoleTempRankValues =
        {
            Places(session, ranking).Select(place => new RoleTempRankValue
            {
                RoleId = place.Role.Id, RoleName = place.Role.Name, RoleJobIndex = place.Role.JobId,
                RoleSkinIndex = place.Role.SkinIndex, RankValue = place.Value,
                RedStarNumber = ItemUtil.GetInstance().CountRedStars(session.For(place.Role.Id).Role.RoleEquipmentData),
            }),
        },
    };

    /// <summary>Returns the ranking that players can open after a fight.</summary>
    public static DamageRankInfo Final(Session session, int fight, IEnumerable<(long Role, long Value)> ranking) => new()
    {
        ActiveIndex = fight,
        DamageRankValues =
        {
            Places(session, ranking).Select(static place => new DamageRankValue
            {
                RoleId = place.Role.Id, RoleName = place.Role.Name, RoleUnlockLevel = place.Role.SoulLevel, JobIndex = place.Role.JobId,
                SkinIndex = place.Role.SkinIndex,
                RankValue = place.Value, Rank = place.Rank,
            }),
        },
    };

    /// <summary>Returns a ranking by damage, for example of a day or a week. The entries can be in any order.</summary>
    public static RoleDamageRankListData Best(Session session, IEnumerable<(long Role, long Damage)> all) => new()
    {
        RoleDamageRankValues =
        {
            Places(session, all.Where(static entry => entry.Damage > 0).OrderByDescending(static entry => entry.Damage))
                .Select(static place => new RoleDamageRankValue
                {
                    RoleId = place.Role.Id, RoleName = place.Role.Name, JobIndex = place.Role.JobId, SkinIndex = place.Role.SkinIndex,
                    Damage = place.Value, Rank = place.Rank
                }),
        },
    };

    /// <summary>Adds role cards and ranks. Leaves out deleted roles.</summary>
    static IEnumerable<(RoleCard Role, long Value, int Rank)> Places(Session session, IEnumerable<(long Role, long Value)> ranking) => ranking
        .Where(entry => session.Exists(entry.Role))
        .Select((entry, place) => (RoleCard.Of(session.For(entry.Role)), entry.Value, place + 1));
}
