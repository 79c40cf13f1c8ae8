using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

public sealed class JobTemplate : IndexTemplate
{
    /// <summary>Loaded, but not used.</summary>
    [Short("race")] public RaceType raceType;

    /// <summary>Whether players can choose the job for a new role.</summary>
    [Short("open")] public bool isOpenCreate;

    /// <summary>The item that unlocks the job for an account, or null if no item is needed.</summary>
    public ItemTemplate? key;
    [Short("threat")] public IntValue baseThreatValue;

    /// <summary>Horizontal distance from the middle of the stage at which heroes start fights against players, in world units.</summary>
    public IntValue pvpFont;
    [Short("look")] public CombatModuleTemplate combatModuleTemplate = new();
    [Picture] public string skillBookIcon = "";
    [Picture] public string defaultIllustration = "";
    [Picture] public string jobSprite = "";
    public Rating damageRating;
    public Rating surviveRating;
    public Rating supportRating;
    [Short("skin")] public List<JobSkinInfo> skins = [];
    [Short("element")] public DamageElementType attackDamageElementType;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> states = [];

    /// <summary>The job's skills. The key is the job level that unlocks the skill.</summary>
    [Short("skill")] public List<KeyValue<IntValue, SkillTemplate>> skillTemplates = [];
    public List<SkillTemplate> shareSkills = [];
    [Short("shop")] public ShopTemplate? shopTemplate;
    [Short("starts")] public List<KeyValue<ItemTemplate, IntValue>> initialProps = [];

    public int GetStateValue(StateType stateType)
    {
        foreach (var state in states)
            if (state.key == stateType)
                return state.value.Value;
        return 0;
    }

    /// <summary>
    /// Returns whether the equipment suits the job. A weapon must have the job's element and be allowed by its skills. An off-hand must be of the type
    /// that new heroes start with. All other pieces suit every job.
    /// </summary>
    public bool Suits(EquipmentTemplate piece) => piece.equipmentType switch
    {
        EquipmentType.MainHands => piece.attackDamageElementType == attackDamageElementType
            && skillTemplates.SelectMany(static skill => skill.value.weaponTypes).ToList() is var allowedWeapons
            && (allowedWeapons.Count == 0 || allowedWeapons.Contains(piece.weaponType)),
        EquipmentType.SubHands => initialProps.Exists(startItem =>
            startItem.key is EquipmentTemplate startPiece && startPiece.equipmentType == piece.equipmentType && startPiece.subHandsType == piece.subHandsType),
        _ => true,
    };

    /// <summary>Returns a skin of the job, or null for 0, the job's own look.</summary>
    public JobSkinInfo? FindSkin(int index) => index > 0 ? skins.Find(skin => skin.index.Value == index) : null;

    /// <summary>Returns the icon of a hero with the skin.</summary>
    public string GetIcon(int skinIndex) => FindSkin(skinIndex)?.icon ?? sprite;

    /// <summary>Returns how a hero with the skin looks on the stage.</summary>
    public CombatModuleTemplate GetLook(int skinIndex) => FindSkin(skinIndex)?.combatModuleTemplate ?? combatModuleTemplate;

    /// <summary>Creates the skills that a hero of the job level knows, all with the same skill level.</summary>
    public List<CombatSkillData> CreateSkills(int jobLevel, int skillLevel)
    {
        var skills = new List<CombatSkillData>();
        foreach (var skill in skillTemplates)
            if (skill.key.Value <= jobLevel)
                skills.Add(CombatSkillData.Create(skill.value, skillLevel));
        return skills;
    }
}

public enum RaceType
{
    Humans,
    Undead,
    Orcs,
    Dwarfs,
    Demons,
    Elves,
    Vikings,
    Bandits,
}

/// <summary>Rating of a job in one discipline, the best first.</summary>
public enum Rating
{
    SSS,
    SS,
    S,
    A,
    B,
    C,
    D,
}

public sealed class JobSkinInfo
{
    /// <summary>Index of the skin, from 1 on. 0 stands for the job's own look.</summary>
    public IntValue index;
    [Short("name"), Shown] public string skinName = "";
    [Picture] public string icon = "";
    [Picture] public string illustration = "";
    [Short("look")] public CombatModuleTemplate combatModuleTemplate = new();

    /// <summary>Price in gems.</summary>
    public IntValue price;

    /// <summary>Whether only an item unlocks the skin.</summary>
    public bool itemUnlock;
    public bool hide;
    [Short("stat")] public List<EquipmentMainState> combatState = [];

    public string GetSkinName() => DisplayLanguage.GetWord(skinName);

    /// <summary>Returns the stats that the skin gives, as one line of text.</summary>
    public string GetStateString() =>
        string.Join(Word(","), combatState.Select(state => ItemUtil.GetInstance().GetStateString(state.stateType, state.fixedValue.Value)));
}
