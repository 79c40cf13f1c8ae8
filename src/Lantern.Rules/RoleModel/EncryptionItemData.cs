using Proto;

namespace Lantern.Rules.RoleModel;

/// <summary>The client's own record of an item. See <see cref="ItemData"/> for how the numbers are packed.</summary>
public sealed class EncryptionItemData
{
    public long Id;
    public int ItemIndex;

    /// <summary>For equipment, the packed rolled stats. For all other items, the size of the stack.</summary>
    public int ItemParam;

    /// <summary>Current forge level.</summary>
    public int ItemExtraValue;
    public int ItemType;
    public bool IsBinding;
    public bool IsBroken;
    public bool IsLocked;

    /// <summary>Highest forge level reached. It determines the stats.</summary>
    public int ItemExtraValue2;

    /// <summary>Enchanted skills, packed as in <see cref="ItemUtil.LongValue2SkillValue"/>.</summary>
    public long ItemExtraValue3;
    public long EnchantExp;
    public long ForgeExp;

    /// <summary>The message with the item. Requests send it back unchanged. Null for items created for a preview.</summary>
    public ItemData? origin;
}
