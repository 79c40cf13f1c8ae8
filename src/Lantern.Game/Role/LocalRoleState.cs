using Proto;

namespace Lantern.Game.Role;

/// <summary>What the client knows of one of the account's roles.</summary>
public sealed class LocalRoleState
{
    public string name = "";
    public LongValue id;

    /// <summary>The number of its job.</summary>
    public IntValue job;
    public IntValue level;

    /// <summary>Soul power.</summary>
    public IntValue unlockLevel;

    /// <summary>The attribute points that the player has spent.</summary>
    public Dictionary<StateType, IntValue> states = [];

    /// <summary>Experience since the last level.</summary>
    public LongValue exp;
    public LongValue soulExp;
    public IntValue mapId;

    /// <summary>Where it travels to.</summary>
    public IntValue targetMapId;

    /// <summary>The skin that it wears; 0 is the job's own look.</summary>
    public IntValue skinIndex;

    /// <summary>How many skins the account owns.</summary>
    public IntValue skinNumber;
    public IntValue attackPower;
    public LongValue updateTime;

    /// <summary>When it was pinned to the top of the role list; 0 or less when it isn't.</summary>
    public LongValue pin2TopTime;
    public string guildName = "";
    public IntValue mobCardLevel;

    /// <summary>The title that it wears: the artifact, the row and the row's level. Row 0 is none.</summary>
    public (IntValue Artifact, IntValue Row, IntValue Level) title;

    /// <summary>In the order in which the server takes their points.</summary>
    public static readonly StateType[] attributes = [StateType.Strength, StateType.Dexterity, StateType.Intelligence, StateType.Mana, StateType.Constitution];

    public int PointsOn(StateType attribute) => states.GetValueOrDefault(attribute).Value;

    /// <summary>What is left to spend, also after those that are only assigned yet.</summary>
    public AttributePoints PointsLeft(IReadOnlyDictionary<StateType, int>? assigned = null)
    {
        return AttributePoints.Left(level.Value, attributes[..3].Sum(On), attributes[3..].Sum(On));

        int On(StateType attribute) => PointsOn(attribute) + (assigned?.GetValueOrDefault(attribute) ?? 0);
    }

    public static LocalRoleState Of(RoleStateData data) => new()
    {
        name = data.Name,
        id = data.Id,
        job = data.JobId,
        level = data.Level,
        unlockLevel = data.UnlockLevel,
        states = new()
        {
            [StateType.Strength] = data.Strength,
            [StateType.Dexterity] = data.Dexterity,
            [StateType.Intelligence] = data.Intelligence,
            [StateType.Mana] = data.Mana,
            [StateType.Constitution] = data.Constitution,
        },
        exp = data.Exp,
        soulExp = data.SoulExp,
        mapId = data.MapIndex,
        skinIndex = data.SkinIndex,
        attackPower = data.AttackPower,
        updateTime = data.UpdateTime,
        pin2TopTime = data.PinToTopTime,
        guildName = data.GuildName,
        mobCardLevel = data.ModCardLevel,
        title = (data.ArtifactIndex, data.ArtifactRowIndex, data.ArtifactRowLevel),
    };
}
