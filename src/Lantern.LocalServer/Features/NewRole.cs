using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Items;
using Lantern.Game.Data.Skills;

namespace Lantern.LocalServer.Features;

/// <summary>What a role begins with.</summary>
static class NewRole
{
    /// <summary>希初村.</summary>
    const int FirstMap = 56;
    const int Slots = 50;
    const int ChallengePoints = 200;

    /// <summary>A piece of equipment whose random stats are known, and none.</summary>
    const int PlainPiece = 1;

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
        role.SkillData = new RoleSkillData
        {
            RoleSkillValues = { job.skillTemplates.Where(static skill => skill.key.Value <= 1).Select(skill => Learned(session, skill.value)) },
            RoleJobValues = { new RoleJobValue { JobIndex = job.index.Value, JobLevel = 1 } },
        };
        role.RoleEquipmentData = new RoleEquipmentData();
        role.RoleInventoryData = new RoleInventoryData { Id = id, ItemSlot = Slots, EquipmentSlot = Slots, SupplySlot = Slots, SpecialSlot = Slots };
        role.InventoryItemData = Pack(session, job, ItemType.Item);
        role.InventoryEquipmentData = Pack(session, job, ItemType.Equipment);
        role.InventorySuppliesData = Pack(session, job, ItemType.Supplies);
        role.InventorySpecialData = Pack(session, job, ItemType.Special);
        role.StateData.AttackPower = HunterValue.Of(role);

        var team = session.Get<TeamData>(id);
        team.LeaderId = id;
        team.Version = 1;
        var points = session.Get<RoleJoinGameData>(id);
        points.ChallengeValue = points.ChallengeMaxValue = ChallengePoints;
    }

    static RoleSkillValue Learned(Session session, SkillTemplate skill) =>
        new() { SkillId = session.NewId(), SkillIndex = skill.index.Value, SkillUnlockLevel = 1, SkillLearnLevel = 1 };

    static RoleInventoryItemData Pack(Session session, JobTemplate job, ItemType type) => new()
    {
        ItemData = { job.initialProps.Where(start => start.key.itemType == type).Select(start => Item(session, start.key, start.value.Value)) },
    };

    static ItemData Item(Session session, ItemTemplate item, int number) => new()
    {
        Id = session.NewId(),
        ItemIndex = item.index.Value,
        ItemType = (int)item.itemType,
        ItemParam = item is EquipmentTemplate ? PlainPiece : number,
    };
}
