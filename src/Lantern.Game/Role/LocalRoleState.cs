using Proto;

namespace Lantern.Game.Role;

/// <summary>State of one of the account's roles, as far as the client knows it.</summary>
public sealed class LocalRoleState
{
    public string name = "";
    public LongValue id;

    /// <summary>Index of the job template.</summary>
    public IntValue job;
    public IntValue level;

    /// <summary>Soul level.</summary>
    public IntValue unlockLevel;

    /// <summary>Number of points that the player has spent on each attribute.</summary>
    public Dictionary<StateType, IntValue> states = [];

    /// <summary>Experience gained since the role has reached its level.</summary>
    public LongValue exp;

    /// <summary>Number of souls, a currency.</summary>
    public LongValue soulExp;

    /// <summary>Index of the role's place. Changes as soon as the server announces another one, while the curtain is still closing.</summary>
    public IntValue mapId;

    /// <summary>Index of the place to which the role travels; 0 if it isn't travelling.</summary>
    public IntValue targetMapId;

    /// <summary>Index of the skin that the role wears; 0 = the default look of its job.</summary>
    public IntValue skinIndex;

    /// <summary>Number of skins that the account owns. The client doesn't fill it in, so it is always 0.</summary>
    public IntValue skinNumber;

    /// <summary>Hunter value: the role's total strength.</summary>
    public IntValue attackPower;
    public LongValue updateTime;

    /// <summary>Time at which the role was pinned to the top of the role list, in Unix milliseconds; 0 or less if it isn't pinned.</summary>
    public LongValue pin2TopTime;
    public string guildName = "";

    /// <summary>Level of the monster codex.</summary>
    public IntValue mobCardLevel;

    /// <summary>Honorary title of the role, which is a row of an artifact. Row 0 = no title.</summary>
    public (IntValue Artifact, IntValue Row, IntValue Level) title;

    /// <summary>The attributes, in the order in which the server expects their points.</summary>
    public static readonly StateType[] attributes = [StateType.Strength, StateType.Dexterity, StateType.Intelligence, StateType.Mana, StateType.Constitution];

    public int PointsOn(StateType attribute) => states.GetValueOrDefault(attribute).Value;

    /// <summary>Returns the points that are left to spend. Points in <paramref name="assigned"/>, which aren't confirmed yet, count as spent.</summary>
    public AttributePoints PointsLeft(IReadOnlyDictionary<StateType, int>? assigned = null)
    {
        return AttributePoints.Left(level.Value, attributes[..3].Sum(SpentOn), attributes[3..].Sum(SpentOn));

        int SpentOn(StateType attribute) => PointsOn(attribute) + (assigned?.GetValueOrDefault(attribute) ?? 0);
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
