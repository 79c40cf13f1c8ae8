/*
 * Builds the stored state of a fresh level 1 role and links it to the account. Create takes a new
 * id, fills the RoleData kept under it, hands out the job's starting items through a session for
 * that id, and only then works out the attack power. The team and challenge records under the same
 * id come last.
 */
namespace Lantern.LocalServer.Features;

/// <summary>What a role begins with.</summary>
static class NewRole
{
    /// <summary>希初村.</summary>
    const int FirstMap = 56;
    const int Slots = 50;
    const int ChallengePoints = 200;

    public static void Create(Session session, string name, JobTemplate job)
    {
        var id = session.NewId();
        session.Account.Roles.Add(id);
        var role = session.Get<RoleData>(id);
        role.StateData = new RoleStateData
        {
            Id = id,
            PlayerId = session.AccountId,
            CreateTime = session.Now,
            UpdateTime = session.Now,
            Name = name,
            JobId = job.index.Value,
            Level = 1,
            UnlockLevel = 1,
            MapIndex = FirstMap,
        };
        role.MapData = new RoleMapData { MapIndex = FirstMap };
        // Only skills whose key is 0 or 1 are learned at the start; a skill with key 5 is left
        // out.
        role.SkillData = new RoleSkillData
        {
            RoleSkillValues = { job.skillTemplates.Where(static skill => skill.key.Value <= 1).Select(skill => Learned(session, skill.value)) },
            RoleJobValues = { new RoleJobValue { JobIndex = job.index.Value, JobLevel = 1 } },
        };
        role.RoleEquipmentData = new RoleEquipmentData();
        role.RoleInventoryData = new RoleInventoryData { Id = id, Gem = session.Account.Gems, ItemSlot = Slots, EquipmentSlot = Slots, SupplySlot = Slots, SpecialSlot = Slots };
        role.InventoryItemData = new RoleInventoryItemData();
        role.InventoryEquipmentData = new RoleInventoryItemData();
        role.InventorySuppliesData = new RoleInventoryItemData();
        role.InventorySpecialData = new RoleInventoryItemData();
        foreach (var start in job.initialProps)
            session.For(id).Give(start.key, start.value.Value);
        // Comes after the starting items, so that the value is taken from the role as they leave
        // it.
        role.StateData.AttackPower = HunterValue.Of(role);

        var team = session.Get<TeamData>(id);
        team.LeaderId = id;
        // Parties sends the team only if the version held is lower than this one, so a holder of
        // version 0 gets it and a holder of 1 does not.
        team.Version = 1;
        var points = session.Get<RoleJoinGameData>(id);
        points.ChallengeValue = points.ChallengeMaxValue = ChallengePoints;
    }

    static RoleSkillValue Learned(Session session, SkillTemplate skill) =>
        new() { SkillId = session.NewId(), SkillIndex = skill.index.Value, SkillUnlockLevel = 1, SkillLearnLevel = 1 };
}
