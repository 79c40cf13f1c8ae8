using System.Text;

namespace Lantern.Rules.Values;

/// <summary>A number that grows with a level, with a bonus at the top level. Unlike the whole one it isn't 0 at level 0.</summary>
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

    /// <summary>One line a level, from 1 to the top.</summary>
    public readonly string GetValueList(int maxLevel)
    {
        var lines = new StringBuilder();
        for (var level = 1; level <= maxLevel; level++)
            lines.Append($"等级{level}:{MathF.Round(GetValue(level, maxLevel), 2)}\n"); // Not translated.
        return lines.ToString();
    }
}
