using System.Text;

namespace Lantern.Rules.Values;

/// <summary>A number that grows with a level and has a bonus at the top level. Unlike <see cref="GrowIntValue"/>, it isn't 0 at level 0.</summary>
public struct GrowFloatValue
{
    public FloatValue baseValue;
    public FloatValue everyLevelValue;
    public FloatValue maxLevelValue;

    public readonly float GetValue(int level, int maxLevel)
    {
        var value = baseValue + everyLevelValue * (level - 1);
        return (level == maxLevel ? value + maxLevelValue : value).Value;
    }

    /// <summary>Returns the values from level 1 to the top, one per line.</summary>
    public readonly string GetValueList(int maxLevel)
    {
        var lines = new StringBuilder();
        for (var level = 1; level <= maxLevel; level++)
            lines.Append($"等级{level}:{MathF.Round(GetValue(level, maxLevel), 2)}\n"); // Not translated.
        return lines.ToString();
    }
}
