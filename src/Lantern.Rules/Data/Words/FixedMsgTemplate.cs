namespace Lantern.Rules.Data.Words;

/// <summary>The messages that the server refers to by number.</summary>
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

    /// <summary>Returns the message in the display language, or the number itself if there is no such message.</summary>
    public static string GetMsgString(int fixedMsgIndex) =>
        fixedMsgArray.TryGetValue(fixedMsgIndex, out var message) ? DisplayLanguage.GetWord(message) : $"{fixedMsgIndex}";

    /// <summary>Returns the number of a message, or null for any other text. The server uses it to send a number instead of a text.</summary>
    public static int? Find(string message)
    {
        foreach (var (number, text) in fixedMsgArray)
            if (text == message)
                return number;
        return null;
    }
}
