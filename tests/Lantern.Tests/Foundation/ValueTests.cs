/*
 * Fixes the arithmetic, formatting and level formulas of the number wrappers, and how lists of
 * key-value pairs are searched. The tests need no running app, because each result follows from
 * the arguments alone.
 */
using Lantern.Game.Foundation.Values;

namespace Lantern.Tests.Foundation;

public class ValueTests
{
    [Fact]
    public void Wrapped_numbers_can_be_mixed_with_plain_ones()
    {
        IntValue max = int.MaxValue, minusSeven = -7, eight = 8;
        // Overflow wraps around instead of throwing, and the division below truncates towards
        // zero: -3.5 becomes -3.
        Assert.Equal(int.MinValue, (max + 1).Value);
        Assert.Equal(-3, (minusSeven / 2).Value);
        Assert.Equal(-3, (5 - eight).Value);
        Assert.True(9 > eight && !(eight < 8));

        FloatValue half = 0.5f;
        Assert.Equal(-0.25f, (0.5f * half - 0.5f).Value);

        // Assignment copies the number, so SetValue on the copy leaves the source at 8.
        var copy = eight;
        Assert.Equal(9, copy.SetValue(9).Value);
        Assert.Equal("8 9", $"{eight} {copy}");
        Assert.Equal("9,000 9,000 1.5%", $"{new IntValue(9000):N0} {new LongValue(9000):N0} {new FloatValue(0.015f):P1}");
    }

    [Theory]
    [InlineData(0, 5, 0, 5)]
    [InlineData(1, 5, 10, 10)]
    [InlineData(3, 5, 20, 20)]
    [InlineData(3, 3, 120, 120)]
    public void Growing_values_depend_on_the_level(int level, int maxLevel, int whole, float real)
    {
        // Level 0 gives 0. Level 3 of 5 gives 10 + 2 * 5 = 20, and level 3 of 3 adds maxLevelValue
        // on top: 20 + 100 = 120.
        Assert.Equal(whole, new GrowIntValue { baseValue = 10, everyLevelValue = 5, maxLevelValue = 100 }.GetValue(level, maxLevel));
        Assert.Equal(real, new GrowFloatValue { baseValue = 10, everyLevelValue = 5, maxLevelValue = 100 }.GetValue(level, maxLevel));
    }

    [Fact]
    public void Value_list_of_levels_includes_the_bonus_of_the_highest_level()
    {
        // Level 2 is the highest here, so its line is 10 + 5 + 100 = 115.
        Assert.Equal("等级1:10\n等级2:115\n", new GrowIntValue { baseValue = 10, everyLevelValue = 5, maxLevelValue = 100 }.GetValueList(2));
        // The value 0.125 is listed as 0.12, not 0.13.
        Assert.Equal("等级1:0.12\n", new GrowFloatValue { baseValue = 0.125f }.GetValueList(1));
        // The two levels after the first add 12 together, more than the 2 * 5 that a constant step
        // would give.
        Assert.Equal(22, new InfiniteGrowIntValue { baseValue = 10, everyLevelValue = 5, everyLevelValueIncrease = 1 }.GetValue(3));
    }

    [Fact]
    public void Only_the_first_pair_with_a_key_is_used()
    {
        List<KeyValue<LongValue, string>> list = [new() { key = 7, value = "first" }, new() { key = 7, value = "second" }];

        ListKeyUtils.SetListValue(list, 7, "changed");
        Assert.Equal(["changed", "second"], list.Select(pair => pair.value));
        // Only the first match is removed, so the second pair becomes the one that is found.
        ListKeyUtils.RemoveListValue(list, 7);
        Assert.Equal("second", ListKeyUtils.GetListValue(list, 7));
        // Removing a missing key does nothing, while setting one adds a pair.
        ListKeyUtils.RemoveListValue(list, 8);
        ListKeyUtils.SetListValue(list, 8, "new");
        Assert.True(ListKeyUtils.TryGetListValue(list, 8, out var found));
        Assert.Equal("new", found);
        Assert.False(ListKeyUtils.TryGetListValue(list, 9, out _));
    }
}
