using Proto;

namespace Lantern.Rules.RoleModel;

/// <summary>One item, wherever it lies. The message of the same name says how its numbers are packed.</summary>
public sealed class EncryptionItemData
{
    public long Id;
    public int ItemIndex;

    /// <summary>Equipment: its rolled stats. Anything else: how many.</summary>
    public int ItemParam;

    /// <summary>The forge level now.</summary>
    public int ItemExtraValue;
    public int ItemType;
    public bool IsBinding;
    public bool IsBroken;
    public bool IsLocked;

    /// <summary>The highest forge level that it has reached, which counts for its stats.</summary>
    public int ItemExtraValue2;

    /// <summary>The enchanted skills.</summary>
    public long ItemExtraValue3;
    public long EnchantExp;
    public long ForgeExp;

    /// <summary>The message that it was read from, which requests send back as it was. Items made for a preview have none.</summary>
    public ItemData? origin;
}
