using System.Text;

namespace Lantern.Rules.Values;

/// <summary>A whole number that grows with a level and has a bonus at the top level. It is 0 at level 0.</summary>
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

    /// <summary>Returns the values from level 1 to the top, one per line.</summary>
    public readonly string GetValueList(int maxLevel)
    {
        var lines = new StringBuilder();
        for (var level = 1; level <= maxLevel; level++)
            lines.Append($"等级{level}:{GetValue(level, maxLevel)}\n"); // Not translated.
        return lines.ToString();
    }
}
