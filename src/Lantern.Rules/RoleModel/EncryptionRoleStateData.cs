namespace Lantern.Rules.RoleModel;

public sealed class EncryptionRoleStateData
{
    public long id;

    /// <summary>The number of its job.</summary>
    public int jobId;
    public int level;

    /// <summary>Soul power.</summary>
    public int unlockLevel;
    public int strength;
    public int dexterity;
    public int intelligence;
    public int mana;
    public int constitution;
    public string name = "";

    /// <summary>0: in no party.</summary>
    public long teamId;
    public int mapIndex;
    public int attackPower;
    public int petIndex;

    /// <summary>0 and less: the job's own look.</summary>
    public int skinIndex;
    public string guildName = "";

    /// <summary>How many skins the account owns.</summary>
    public int skinNumber;
    public long updateTime;
    public long pin2TopTime;

    /// <summary>The level of the monster codex.</summary>
    public int modCardLevel;
}
