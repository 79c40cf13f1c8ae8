using System.Text;

namespace Lantern.Rules.Values;

/// <summary>A whole number that grows with a level, with a bonus at the top level.</summary>
public struct GrowIntValue
{
    public IntValue baseValue;
    public IntValue everyLevelValue;
    public IntValue maxLevelValue;

    public readonly int GetValue(int level, int maxLevel)
    {
        if (level == 0)
            return 0;
        var value = baseValue + everyLevelValue * (level - 1);
        return (level == maxLevel ? value + maxLevelValue : value).Value;
    }

    /// <summary>One line a level, from 1 to the top.</summary>
    public readonly string GetValueList(int maxLevel)
    {
        var lines = new StringBuilder();
        for (var level = 1; level <= maxLevel; level++)
            lines.Append($"等级{level}:{GetValue(level, maxLevel)}\n"); // Not translated.
        return lines.ToString();
    }
}
