namespace Lantern.LocalServer.Features;

/// <summary>
/// How players whom the computer runs call themselves: so that whoever meets them first can read it. It is their name from then
/// on, as it is with any player, whoever else comes to know them.
/// </summary>
static class PeopleNames
{
    /// <summary>Which letters of the names are written otherwise in traditional Chinese: behind each stands the other one.</summary>
    const string OtherLetters = "听聽长長灯燈鹭鷺芦蘆团糰盏盞难難来來风風谷穀门門带帶伞傘砚硯归歸鸿鴻陆陸顾顧温溫闻聞叶葉谢謝苏蘇许許语語无無蛮蠻铁鐵观觀满滿"; // Not translated.

    static readonly Letters chinese = new(
        [
            "青禾", "Juniper", "阿槐", "雨眠", "Wick", "Tallow", "竹影", "Nora", "听雪", "老周", "Moth", "桃夭", // Not translated.
            "Saffron", "墨白", "长安", "灯花", "Rook", "白鹭", "糖葫芦", "江晚", "Pebble", "清明", "Finch", "团子", // Not translated.
            "Ivo", "沉星", "半盏茶", "Miso", "踏歌", "拾光", "Quill", "不留行", "周小舟", "Tansy", "阿九", "行路难", // Not translated.
            "折柳", "晚来风", "Otto", "Holly", "谷雨", "柴门犬", "Bram", "米酒", "忘带伞", "沈砚", "归鸿", "小寒", // Not translated.
        ],
        ["沈", "陆", "顾", "温", "楚", "白", "裴", "柳", "燕", "秦", "闻", "叶", "谢", "苏", "宋", "许", "程", "江", "方", "唐"], // Not translated.
        [
            "未眠", "青灯", "三更", "不语", "拾雪", "大勇", "知秋", "半山", "小刀", "来福", "无恙", "七里", // Not translated.
            "归舟", "阿蛮", "折枝", "南风", "听雨", "铁柱", "观棋", "煮酒", "夜航", "小满", "望舒", "九斤", // Not translated.
        ]);

    static readonly Letters latin = new(
        [
            "Juniper", "Barnaby", "Mirela", "Wick", "Tallow", "OldJoe", "Nora", "Drizzle", "Moth", "Peaches", "Saffron", "Inkwell",
            "Rook", "Toffee", "Egret", "Pebble", "Tomas", "Finch", "Dumpling", "Ivo", "HalfACup", "Miso", "Sorrel", "Quill",
            "Passerby", "Skipper", "Tansy", "Nina", "Footsore", "Zephyr", "Otto", "Holly", "Barker", "Bram", "Cider", "NoBrolly",
            "Ludo", "Kestrel", "Vesper", "Biscuit", "Yarrow", "Anselm", "Thistle", "Olga", "Pip", "Mochi", "Rosalie", "Frost",
        ],
        [
            "Ash", "Bram", "Cal", "Corn", "Dar", "Dun", "Elm", "Fay", "Fen", "Gar", "Hal", "Hol", "Ken", "Lan", "Lin",
            "Lor", "Mal", "Mar", "Mil", "Nor", "Oak", "Pel", "Ren", "Ros", "Sel", "Tam", "Thor", "Ul", "Ver", "Wil",
        ],
        [
            "wick", "by", "a", "den", "o", "ric", "ley", "ina", "ton", "mir", "ia", "ford", "en",
            "well", "iko", "mond", "ra", "is", "bert", "une", "go", "lyn", "us", "dor", "ette", "wyn",
        ]);

    static readonly Letters traditional = chinese.Written(static name => string.Concat(name.Select(letter =>
        OtherLetters.IndexOf(letter) is var place and >= 0 && place % 2 == 0 ? OtherLetters[place + 1] : letter)));

    static Letters Readable => DisplayLanguage.Current switch
    {
        LanguageType.CN => chinese,
        LanguageType.CN_F => traditional,
        _ => latin,
    };

    /// <summary>For those who stand in the villages, more than there are of them.</summary>
    public static IReadOnlyList<string> InVillages => Readable.InVillages;

    /// <summary>For one of any number who are met in fights.</summary>
    public static string InFights(int number)
    {
        var (_, first, last) = Readable;
        return first[number % first.Length]
            + (number < first.Length * last.Length ? last[(number * 5 + number / first.Length) % last.Length] : $"{number}");
    }

    sealed record Letters(string[] InVillages, string[] First, string[] Last)
    {
        public Letters Written(Func<string, string> form) => new([.. InVillages.Select(form)], [.. First.Select(form)], [.. Last.Select(form)]);
    }
}
