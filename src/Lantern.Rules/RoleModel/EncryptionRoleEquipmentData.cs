namespace Lantern.Rules.RoleModel;

/// <summary>What a role wears.</summary>
public sealed class EncryptionRoleEquipmentData
{
    public List<EncryptionRoleEquipmentValue> encryptionRoleEquipmentValues = [];
}

public sealed class EncryptionRoleEquipmentValue
{
    /// <summary>The slot.</summary>
    public int equipmentType;
    public EncryptionItemData encryptionItemData = new();
}
