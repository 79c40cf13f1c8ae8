using Proto;

namespace Lantern.Rules.RoleModel;

/// <summary>All that a fight needs of one role. Records are replaced whole when the server says something new, never changed.</summary>
public sealed class EncryptionTeamMemberValue
{
    public EncryptionRoleStateData encryptionRoleStateData = new();
    public EncryptionRoleEquipmentData encryptionRoleEquipmentData = new();
    public EncryptionRoleSkillData encryptionRoleSkillData = new();
    public EncryptionRoleArtifactData encryptionRoleArtifactData = new();

    /// <summary>The message that it was read from, for other players' profiles.</summary>
    public TeamMemberValue origin = new();

    /// <summary>The item of the pet that it wears; 0 without one.</summary>
    public int GetPetIndex() =>
        encryptionRoleEquipmentData.encryptionRoleEquipmentValues.Find(static worn =>
            worn.equipmentType == (int)EquipmentType.Pet)?.encryptionItemData.ItemIndex ?? 0;
}
