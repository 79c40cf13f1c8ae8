namespace Lantern.Rules.RoleModel;

/// <summary>The equipment that a role wears.</summary>
public sealed class EncryptionRoleEquipmentData
{
    public List<EncryptionRoleEquipmentValue> encryptionRoleEquipmentValues = [];
}

public sealed class EncryptionRoleEquipmentValue
{
    /// <summary>The slot, as a number of <see cref="EquipmentType"/>.</summary>
    public int equipmentType;
    public EncryptionItemData encryptionItemData = new();
}
