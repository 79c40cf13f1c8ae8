using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

public sealed class EnchantTemplate : IndexTemplate
{
    /// <summary>Equipment slots that can have the enchantment. Empty = all slots.</summary>
    [Short("for")] public List<EquipmentType> exclusiveEquipmentTypes = [];
    [Short("cost")] public ItemTemplate costIemTemplate = null!;

    /// <summary>Weights of the skill levels that a roll can give, from level 1 on.</summary>
    public IntValue[] levelWeights = [];

    /// <summary>Enchantment experience that one roll adds for each skill slot of the piece.</summary>
    public IntValue enchantExpModify;
    [Short("skill")] public List<EnchantItem> commonEnchantItems = [];
    [Short("slot")] public List<EnchantItemValue> enchantTypeItemValues = [];
}

public sealed class EnchantItemValue
{
    [Short("slot")] public EquipmentType equipmentType;
    [Short("skill")] public List<EnchantItem> enchantItems = [];
}

public sealed class EnchantItem
{
    [Short("skill")] public SkillTemplate skillTemplate = null!;

    /// <summary>Skill level from which the enchantment is announced to everyone, if <see cref="needNotice"/> is set.</summary>
    public int noticeLevel;
    public bool needNotice;
}
