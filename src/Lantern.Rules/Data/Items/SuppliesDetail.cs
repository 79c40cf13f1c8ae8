using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>What using an item requires and does.</summary>
public sealed class SuppliesDetail
{
    public IntValue requireLevel;
    public bool showRate;
    public bool hideContent;

    /// <summary>Loaded, but not used.</summary>
    public bool multiRateLimit;
    [Short("cost")] public List<KeyValue<ItemTemplate, IntValue>> requireCostItems = [];

    /// <summary>Contents of a box, in groups.</summary>
    [Short("gives")] public ObtainInfoValue[] dropItemValues = [];

    /// <summary>Loaded, but not used, like the required slots of the other types.</summary>
    public int useEquipmentSlotRequire;
    public int useItemSlotRequire;
    public int useSuppliesSlotRequire;
    public int useSpecialSlotRequire;
    [Short("teaches")] public SkillUnlockDetail[] skillUnlockDetails = [];
    [Short("effect")] public SuppliesSpecialEffect[] specialEffects = [];
    [Short("buff")] public BuffAttackDetail[] buffAttackDetails = [];
    [Short("summons")] public BossSummonDetail[] bossSummonDetails = [];
    [Short("skin")] public List<KeyValue<JobTemplate, IntValue>> jobSkins = [];
}

/// <summary>A group of items in a box, of which the player receives at most one kind.</summary>
public sealed class ObtainInfoValue
{
    /// <summary>Chance that the group gives an item. 1 or more = always.</summary>
    [Short("chance")] public float obtainRateValue;
    [Short("of")] public DropInfoWeightValue[] dropInfoWeightValues = [];
}

public sealed class SkillUnlockDetail
{
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    public int skillLevel = 1;

    /// <summary>Loaded, but not used: books always succeed.</summary>
    public int successRate = 100;
}

public sealed class BuffAttackDetail
{
    [Short("buff")] public BuffTemplate buffTemplate = null!;
    [Short("level")] public IntValue buffLevel = 1;

    /// <summary>Duration in seconds.</summary>
    [Short("during")] public IntValue buffDuring;
}

public sealed class BossSummonDetail
{
    [Short("boss")] public WorldBossTemplate worldBossTemplate = null!;

    /// <summary>Loaded, but not used. The lifetime of the <see cref="WorldBossTemplate"/> applies.</summary>
    public IntValue lifeTime;
}

/// <summary>Special effects of items. The server applies them.</summary>
public enum SuppliesSpecialEffect
{
    None,
    ExpandTradeSlot1,
    ExpandTradeSlot2,
    StrDown,
    DexDown,
    IntDown,
    ManaDown,
    ConsDown,
    /// <summary>Takes the role to the nearest village.</summary>
    Recall,
    UnlockThiefJob,
    RoleSlotAdd1,
    VipCard,
    AutoEatCard7Days,
    VipCard2,
    /// <summary>Takes back all attribute points, so that the player can assign them again.</summary>
    StateRestore,
    AllDungeonReset,
    /// <summary>Gives 100 challenge points.</summary>
    ChallengeLife100,
    /// <summary>Raises the chance of forging for all players for a while.</summary>
    ForgeRateUp,
    Cost10kEXP,
    Cost100kEXP,
    Cost1MEXP,
    Obtain10kEXP,
    Obtain100kEXP,
    Obtain1MEXP,
    ChallengeMaxValueExpansion50,
    ChallengeMaxValueExpansion500,
    VipCard3,
    VipCard4,
    VIPBoxExpert,
    BOSSHunter,
    /// <summary>Gives ten automatic fights against a random world boss.</summary>
    Random10TimesAutoBoss,
}
