using Proto;

namespace Lantern.Protocol;

/// <summary>The account and its roles, and the state and skills of the current role.</summary>
public static partial class Messages
{
    public static readonly Message<ResponseLoginData> SignIn = new(20000);

    /// <summary>Requests the rows of an artifact with a complete level, and the highest complete level of each.</summary>
    public static readonly Question<Int32Data, ArtifactRowInfo> FinishedArtifactRows = new(21000);

    /// <summary>Requests the rows of an artifact whose next level has been begun, and the items handed in for it.</summary>
    public static readonly Question<Int32Data, ArtifactRowInfo> OpenArtifactRows = new(21001);
    public static readonly Request<ArtifactSubmitMaterial> ArtifactHandIn = new(21002);

    /// <summary>Sets the title of the role. Contains the artifact and the row from which it comes.</summary>
    public static readonly Request<Int32Array2Data> RoleTitle = new(21003);
    public static readonly Question<DailyLoginBonusData> DailyBonus = new(21004);
    public static readonly Message DailyBonusClaim = new(21005);
    public static readonly Question<ArtifactProgressInfo> ArtifactProgress = new(21006);
    public static readonly Request<ArtifactSubmitMaterial> ArtifactHandInFromStorage = new(21007);
    public static readonly Message<RoleList> Roles = new(30000);
    public static readonly Message<RoleStateData, CommonResponse> RoleCreation = new(30001);
    public static readonly Message RoleDeletion = new(30002);
    public static readonly Question<RoleSkillData> RoleSkills = new(30004);

    /// <summary>Pins the role to the top of the role list, or unpins it.</summary>
    public static readonly Message RolePin = new(30005);

    /// <summary>Requests the number of bonuses that can be claimed now, 0 or 1.</summary>
    public static readonly Question<Int32Data> DailyBonusCount = new(30006);

    /// <summary>Learns the next level of a skill for souls. SkillUpgrade then raises the skill to this level for a skill point.</summary>
    public static readonly Request<Int32Data> SkillLearning = new(31000);
    public static readonly Message<Int32Data, RoleSkillValue> SkillUpgrade = new(31001);

    /// <summary>Spends attribute points. Contains the points for strength, dexterity, intelligence, mana and constitution.</summary>
    public static readonly Message<Int32Array2Data, RoleStateData> RoleState = new(31002);

    /// <summary>Switches a skill on or off.</summary>
    public static readonly Message<Int32Data, RoleSkillValue> SkillSwitch = new(31003);
    public static readonly Request<Int64Data> SkillBookLearning = new(31004);

    /// <summary>Buys the next advance step of a skill, a permanent improvement.</summary>
    public static readonly Request<Int32Data> SkillAdvance = new(31005);
    public static readonly Request<Int32Data> SkillLearningForStones = new(31006);
    public static readonly Request<StringArrayData> Rename = new(31007);

    /// <summary>Requests the seconds until the role can be renamed again.</summary>
    public static readonly Question<Int64Data> RenameWait = new(31008);
    public static readonly Message<IntArrayData> LevelUp = new(32000);
    public static readonly Message<Int64Array2Data> ExpGain = new(32001);
    public static readonly Message<IntArrayData> SoulLevelUp = new(32002);
    public static readonly Message<Int64Data, BuffData> GlobalBuffs = new(32003);
    public static readonly Message<Int64Data, BuffData> RoleBuffs = new(32004);

    /// <summary>Switches the automatic use of a potion on or off.</summary>
    public static readonly Request<Int32Data> AutoPotion = new(32005);
    public static readonly Message<Int64Data, IntArrayData> ServerEvents = new(32006);

    /// <summary>Reports that the role has gained or spent souls. Contains the role, its souls and the difference.</summary>
    public static readonly Message<Int64Array2Data> SoulExpGain = new(32007);

    /// <summary>Requests the potions that are used automatically.</summary>
    public static readonly Question<RoleAutoUseBuffPotion> AutoPotions = new(32008);
    public static readonly Message SoulLevelUpForStones = new(32009);
    public static readonly Message ExpToSouls = new(32010);
    public static readonly Question<Int32Data, MobCardList> MobCards = new(41000);

    /// <summary>Buys the next level of the monster codex.</summary>
    public static readonly Message MobCardRaise = new(41001);

    /// <summary>Requests the level of the monster codex, and the kills that count towards the next one.</summary>
    public static readonly Question<MobCardUpgradeInfo> MobCardUpgrade = new(41002);
    public static readonly Message<RoleJoinGameData> JoinGame = new(50004);
    public static readonly Question<Int64Data> Gems = new(63004);
    public static readonly Request<Int32Array2Data> SkinPurchase = new(63005);
    public static readonly Message<IntArrayData, IntArrayData> SkinChange = new(63006);
    public static readonly Question<Int32Data, Int32Array2Data> Skins = new(63007);
}
