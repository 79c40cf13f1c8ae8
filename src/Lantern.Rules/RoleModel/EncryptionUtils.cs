/*
 * Copies protocol messages field by field into the records that the rest of the rules read.
 * Conversion runs top down: a party converts its members, a member its state, worn pieces, skills,
 * jobs and artifacts, and a worn piece its item. Lists go through Convert, and required parts
 * through Needed, whose exception ends the whole conversion, so a caller gets a complete record or
 * none. Member and item records also keep a reference to their source message in origin, which
 * Preview starts from. A field added to a message stays at its default in the record until it is
 * copied here too.
 */
using Proto;

namespace Lantern.Rules.RoleModel;

/// <summary>
/// Converts messages about roles and items into the client's own records. Despite its name, the class encrypts nothing. Throws a
/// <see cref="FormatException"/> if a party member lacks its state, equipment or skills, or if a worn piece lacks its item.
/// </summary>
public sealed class EncryptionUtils : Rules<EncryptionUtils>
{
    public EncryptionTeamData EncryptionTeamData(TeamData teamData) => new()
    {
        id = teamData.Id,
        leaderId = teamData.LeaderId,
        version = teamData.Version,
        teamMemberValues = Convert(teamData.TeamMemberValues, EncryptionTeamMemberValue),
    };

    public EncryptionTeamMemberValue EncryptionTeamMemberValue(TeamMemberValue member)
    {
        // Artifacts are the one optional part: without them, the role gets an empty list, level 0
        // and hunter value 0 instead of an exception.
        var artifacts = member.RoleArtifactData ?? new RoleArtifactData();
        // Checked before state and equipment, so if several parts are missing, the exception names
        // the skills.
        var skills = Needed(member.SkillData, "skills");
        return new()
        {
            encryptionRoleStateData = State(Needed(member.StateData, "state")),
            encryptionRoleEquipmentData = new()
            {
                encryptionRoleEquipmentValues = Convert(Needed(member.RoleEquipmentData, "equipment").EquipmentValue, EncryptionRoleEquipmentValue),
            },
            encryptionRoleSkillData = new()
            {
                roleSkillValues = Convert(skills.RoleSkillValues, EncryptionRoleSkillValue),
                roleJobValues = Convert(skills.RoleJobValues, EncryptionRoleJobValue),
            },
            encryptionRoleArtifactData = new()
            {
                encryptionRoleArtifactValues = Convert(artifacts.RoleArtifactValues, EncryptionRoleArtifactValue),
                currentTotalLevel = artifacts.CurrentTotalLevel,
                hunterValue = artifacts.HunterValue,
            },
            origin = member,
        };
    }

    /// <summary>
    /// The slot stays a plain number, which EncryptionTeamMemberValue.GetPetIndex compares with
    /// EquipmentType.Pet.
    /// </summary>
    public EncryptionRoleEquipmentValue EncryptionRoleEquipmentValue(RoleEquipmentValue worn) => new()
    {
        equipmentType = worn.EquipmentType,
        encryptionItemData = EncryptionItemData(Needed(worn.EquipmentData, "item")),
    };

    public EncryptionRoleSkillValue EncryptionRoleSkillValue(RoleSkillValue skill) => new()
    {
        skillId = skill.SkillId,
        skillIndex = skill.SkillIndex,
        skillUnlockLevel = skill.SkillUnlockLevel,
        skillLearnLevel = skill.SkillLearnLevel,
        skillDisable = skill.SkillDisable,
        skillAdvanceLevel = skill.SkillAdvanceLevel,
    };

    public EncryptionRoleJobValue EncryptionRoleJobValue(RoleJobValue job) => new(job.JobIndex, job.JobLevel);

    public EncryptionRoleArtifactValue EncryptionRoleArtifactValue(RoleArtifactValue artifact) => new(artifact.StateType, artifact.StateValue);

    /// <summary>
    /// The fields are a snapshot, while origin is the message itself: changing the message later
    /// alters origin but not the copied fields.
    /// </summary>
    public EncryptionItemData EncryptionItemData(ItemData item) => new()
    {
        Id = item.Id,
        ItemIndex = item.ItemIndex,
        ItemParam = item.ItemParam,
        ItemExtraValue = item.ItemExtraValue,
        ItemType = item.ItemType,
        IsBinding = item.IsBinding,
        IsBroken = item.IsBroken,
        IsLocked = item.IsLocked,
        ItemExtraValue2 = item.ItemExtraValue2,
        ItemExtraValue3 = item.ItemExtraValue3,
        EnchantExp = item.EnchantExp,
        ForgeExp = item.ForgeExp,
        origin = item,
    };

    /// <summary>Returns a copy of the item with a change applied.</summary>
    public EncryptionItemData Preview(EncryptionItemData item, Action<ItemData> change)
    {
        // Starts from the message, not from the record, so values changed only in the record are
        // lost. Without a message, just these three fields carry over; a forge level of 5, for
        // example, becomes 0 before the change runs.
        var copy = item.origin?.Clone() ?? new ItemData { ItemIndex = item.ItemIndex, ItemParam = item.ItemParam, ItemType = item.ItemType };
        // Must run before the conversion, which copies the values. The change edits the clone, so
        // the given item keeps its own.
        change(copy);
        return EncryptionItemData(copy);
    }

    public List<EncryptionItemData> ItemData2Locals(IEnumerable<ItemData> itemDatas) => Convert(itemDatas, EncryptionItemData);

    static EncryptionRoleStateData State(RoleStateData state) => new()
    {
        id = state.Id,
        jobId = state.JobId,
        level = state.Level,
        unlockLevel = state.UnlockLevel,
        strength = state.Strength,
        dexterity = state.Dexterity,
        intelligence = state.Intelligence,
        mana = state.Mana,
        constitution = state.Constitution,
        name = state.Name,
        teamId = state.TeamId,
        mapIndex = state.MapIndex,
        attackPower = state.AttackPower,
        petIndex = state.PetIndex,
        skinIndex = state.SkinIndex,
        guildName = state.GuildName,
        skinNumber = state.SkinNumber,
        updateTime = state.UpdateTime,
        pin2TopTime = state.PinToTopTime,
        modCardLevel = state.ModCardLevel,
    };

    /// <summary>
    /// The spread builds the list at once and in message order, so a FormatException surfaces
    /// during the conversion and not when the list is first read.
    /// </summary>
    static List<TRecord> Convert<TMessage, TRecord>(IEnumerable<TMessage> messages, Func<TMessage, TRecord> convert) => [.. messages.Select(convert)];

    /// <summary>
    /// The part only completes the error text: "item" gives "A role came without its item."
    /// </summary>
    static T Needed<T>(T? message, string part) where T : class => message ?? throw new FormatException($"A role came without its {part}.");
}
