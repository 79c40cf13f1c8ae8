using Proto;

namespace Lantern.Rules.RoleModel;

/// <summary>Everything that a fight needs to know about a role. The records are never changed, but replaced when the server sends new data.</summary>
public sealed class EncryptionTeamMemberValue
{
    public EncryptionRoleStateData encryptionRoleStateData = new();
    public EncryptionRoleEquipmentData encryptionRoleEquipmentData = new();
    public EncryptionRoleSkillData encryptionRoleSkillData = new();
    public EncryptionRoleArtifactData encryptionRoleArtifactData = new();

    /// <summary>The message with the role. The profiles of other players use it.</summary>
    public TeamMemberValue origin = new();

    /// <summary>Returns the item index of the worn pet, or 0.</summary>
    public int GetPetIndex() =>
        encryptionRoleEquipmentData.encryptionRoleEquipmentValues.Find(static worn =>
            worn.equipmentType == (int)EquipmentType.Pet)?.encryptionItemData.ItemIndex ?? 0;
}
