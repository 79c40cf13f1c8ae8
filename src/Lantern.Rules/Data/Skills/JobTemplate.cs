using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

public sealed class JobTemplate : IndexTemplate
{
    [Short("race")] public RaceType raceType;

    /// <summary>Offered to new roles.</summary>
    [Short("open")] public bool isOpenCreate;

    /// <summary>What opens the job for an account; nothing for those that are open to all.</summary>
    public ItemTemplate? key;
    [Short("threat")] public IntValue baseThreatValue;

    /// <summary>How far from the middle its heroes begin a fight against players.</summary>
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

    /// <summary>With the job level that unlocks each.</summary>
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

    /// <summary>Whether its heroes fight well with it: a weapon of their element that serves their skills, an off-hand like their first one.</summary>
    public bool Suits(EquipmentTemplate piece) => piece.equipmentType switch
    {
        EquipmentType.MainHands => piece.attackDamageElementType == attackDamageElementType
            && skillTemplates.SelectMany(static skill => skill.value.weaponTypes).ToList() is var wanted
            && (wanted.Count == 0 || wanted.Contains(piece.weaponType)),
        EquipmentType.SubHands => initialProps.Exists(start =>
            start.key is EquipmentTemplate first && first.equipmentType == piece.equipmentType && first.subHandsType == piece.subHandsType),
        _ => true,
    };

    /// <summary>Nothing for the job's own look, which is number 0.</summary>
    public JobSkinInfo? GetSkin(int index) => index > 0 ? skins.Find(skin => skin.index.Value == index) : null;

    /// <summary>The small picture that stands for a hero in this skin.</summary>
    public string GetIcon(int skinIndex) => GetSkin(skinIndex)?.icon ?? sprite;

    /// <summary>How a hero in this skin looks on the stage.</summary>
    public CombatModuleTemplate GetLook(int skinIndex) => GetSkin(skinIndex)?.combatModuleTemplate ?? combatModuleTemplate;

    /// <summary>The skills that a hero of that job level knows, all at one skill level.</summary>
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

/// <summary>How good a job is at something, the best first.</summary>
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
    /// <summary>0 is the job's own look.</summary>
    public IntValue index;
    [Short("name"), Shown] public string skinName = "";
    [Picture] public string icon = "";
    [Picture] public string illustration = "";
    [Short("look")] public CombatModuleTemplate combatModuleTemplate = new();
    public IntValue price;
    public bool itemUnlock;
    public bool hide;
    [Short("stat")] public List<EquipmentMainState> combatState = [];

    public string GetSkinName() => DisplayLanguage.GetWord(skinName);

    /// <summary>The stats that wearing it gives.</summary>
    public string GetStateString() =>
        string.Join(Word(","), combatState.Select(state => ItemUtil.GetInstance().GetStateString(state.stateType, state.fixedValue.Value)));
}
