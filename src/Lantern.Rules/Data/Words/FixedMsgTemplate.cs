namespace Lantern.Rules.Data.Words;

/// <summary>The messages that the server names by number.</summary>
public static class FixedMsgTemplate
{
    static readonly Dictionary<int, string> fixedMsgArray = new()
    {
        [0] = "操作成功",
        [1] = "操作失败",
        [2] = "背包已满",
        [3] = "魂石不足",
        [4] = "宝石不足",
        [5] = "材料不足",
        [6] = "次数不足",
        [22] = "兑换码为空或过长",
        [38] = "名称太短",
        [39] = "名称太长",
    };

    /// <summary>The message in the display language; the bare number where there is none.</summary>
    public static string GetMsgString(int fixedMsgIndex) =>
        fixedMsgArray.TryGetValue(fixedMsgIndex, out var message) ? DisplayLanguage.GetWord(message) : $"{fixedMsgIndex}";

    /// <summary>The number of a message, for a server that has a text to say; nothing for other texts.</summary>
    public static int? Find(string message)
    {
        foreach (var (number, text) in fixedMsgArray)
            if (text == message)
                return number;
        return null;
    }
}
