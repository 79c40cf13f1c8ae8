namespace Lantern.LocalServer.Features;

/// <summary>Creates roles in their initial state.</summary>
static class NewRole
{
    /// <summary>Number of slots for each item type while the role wears no bag.</summary>
    public const int Slots = 50;

    const int InitialChallengePoints = 200;

    /// <summary>Roles start at 2, so that the next soul level already unlocks the second skill.</summary>
    const int InitialSoulLevel = 2;

    /// <summary>Creates a player's role in the first village, with the initial items of its job.</summary>
    public static void Create(Session session, string name, JobTemplate job)
    {
        var id = CreateEmpty(session, name, job, MapNodeTemplate.StartVillage, session.AccountId);
        session.Account.Roles.Add(id);
        Skins.UpdateNumber(session, id);
        var role = session.For(id);
        role.Role.RoleInventoryData.Gem = session.Account.Gems;
        foreach (var prop in job.initialProps)
            role.Give(prop.key, prop.value.Value);
        foreach (var piece in role.Bag(ItemType.Equipment).ToList())
            Wear(role, role.Take(piece.Id, ItemType.Equipment));
    }

    /// <summary>Creates a role of level 1 without items. Without an account id it becomes a computer player, whose account id is its role id.</summary>
    public static long CreateEmpty(Session session, string name, JobTemplate job, int placeIndex, long accountId = 0)
    {
        var id = session.NewId();
        var role = session.Get<RoleData>(id);
        role.StateData = new RoleStateData
        {
            Id = id,
            PlayerId = accountId > 0 ? accountId : id,
            CreateTime = session.Now,
            UpdateTime = session.Now,
            Name = name,
            JobId = job.index.Value,
            Level = 1,
            UnlockLevel = InitialSoulLevel,
            MapIndex = placeIndex,
        };
        role.MapData = new RoleMapData { MapIndex = placeIndex };
        role.SkillData = new RoleSkillData
        {
            RoleSkillValues = { job.skillTemplates.Where(static skill => skill.key.Value <= 1).Select(skill => CreateSkill(session, skill.value)) },
            RoleJobValues = { new RoleJobValue { JobIndex = job.index.Value, JobLevel = 1 } },
        };
        role.RoleEquipmentData = new RoleEquipmentData();
        role.RoleInventoryData = new RoleInventoryData { Id = id, ItemSlot = Slots, EquipmentSlot = Slots, SupplySlot = Slots, SpecialSlot = Slots };
        role.InventoryItemData = new RoleInventoryItemData();
        role.InventoryEquipmentData = new RoleInventoryItemData();
        role.InventorySuppliesData = new RoleInventoryItemData();
        role.InventorySpecialData = new RoleInventoryItemData();
        session.Get<TeamData>(id).Version = id;
        var points = session.Get<RoleJoinGameData>(id);
        points.ChallengeValue = points.ChallengeMaxValue = InitialChallengePoints;
        return id;
    }

    public static void Wear(Session session, ItemData piece) => session.Role.RoleEquipmentData.EquipmentValue.Add(new RoleEquipmentValue
    {
        EquipmentType = (int)session.Data.equipmentTemplates[piece.ItemIndex]!.equipmentType,
        EquipmentData = piece,
    });

    public static RoleSkillValue CreateSkill(Session session, SkillTemplate skill, int level = 1) =>
        new() { SkillId = session.NewId(), SkillIndex = skill.index.Value, SkillUnlockLevel = level, SkillLearnLevel = level };
}
