namespace Lantern.Rules.RoleModel;

public sealed class EncryptionRoleStateData
{
    public long id;

    /// <summary>Index of the job.</summary>
    public int jobId;
    public int level;

    /// <summary>Soul level, also called soul power.</summary>
    public int unlockLevel;
    public int strength;
    public int dexterity;
    public int intelligence;
    public int mana;
    public int constitution;
    public string name = "";

    /// <summary>Id of the party; 0 = none.</summary>
    public long teamId;
    public int mapIndex;

    /// <summary>Hunter value, which players see as hunt points.</summary>
    public int attackPower;
    public int petIndex;

    /// <summary>Index of the skin. 0 or less = the job's own look.</summary>
    public int skinIndex;
    public string guildName = "";

    /// <summary>Number of skins that the account owns.</summary>
    public int skinNumber;
    public long updateTime;
    public long pin2TopTime;

    /// <summary>Level of the monster codex.</summary>
    public int modCardLevel;
}
