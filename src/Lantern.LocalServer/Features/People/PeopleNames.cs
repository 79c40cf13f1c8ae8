namespace Lantern.LocalServer.Features;

/// <summary>
/// Names for computer players, in a script that the player who meets them first can read. They never change, even if players with another
/// language join later.
/// </summary>
static class PeopleNames
{
    /// <summary>Simplified letters in the Chinese names, each followed by its traditional form.</summary>
    const string TraditionalLetters = "听聽长長灯燈鹭鷺芦蘆团糰盏盞难難来來风風谷穀门門带帶伞傘砚硯归歸鸿鴻陆陸顾顧温溫闻聞叶葉谢謝苏蘇许許语語无無蛮蠻铁鐵观觀满滿"; // Not translated.

    static readonly NameSet chinese = new(
        [
            "青禾", "Juniper", "阿槐", "雨眠", "Wick", "Tallow", "竹影", "Nora", "听雪", "老秦", "Moth", "桃夭", // Not translated.
            "Saffron", "墨白", "长安", "灯花", "Rook", "白鹭", "糖葫芦", "江晚", "Pebble", "清明", "Finch", "团子", // Not translated.
            "Ivo", "沉星", "半盏茶", "Miso", "踏歌", "拾光", "Quill", "不留行", "周小舟", "Tansy", "阿九", "行路难", // Not translated.
            "折柳", "晚来风", "Otto", "Holly", "谷雨", "柴门犬", "Bram", "米酒", "忘带伞", "沈砚", "归鸿", "小寒", // Not translated.
        ],
        ["沈", "陆", "顾", "温", "楚", "白", "裴", "柳", "燕", "秦", "闻", "叶", "谢", "苏", "宋", "许", "程", "江", "方", "唐"], // Not translated.
        [
            "未眠", "青灯", "三更", "不语", "拾雪", "大勇", "知秋", "半山", "小刀", "来福", "无恙", "七里", // Not translated.
            "归舟", "阿蛮", "折枝", "南风", "听雨", "铁柱", "观棋", "煮酒", "夜航", "小满", "望舒", "九斤", // Not translated.
        ]);

    static readonly NameSet japanese = new(
        [
            "青葉", "Juniper", "えんじゅ", "雨宿り", "Wick", "Tallow", "竹影", "のら", "初雪", "ゲンさん", "Moth", "すもも", // Not translated.
            "Saffron", "墨", "都", "灯花", "Rook", "白鷺", "りんご飴", "夕凪", "こいし", "清明", "Finch", "だんご", // Not translated.
            "いおり", "流れ星", "半分のお茶", "Miso", "鼻歌", "ひだまり", "Quill", "通りすがり", "小舟", "Tansy", "お九", "迷子", // Not translated.
            "柳", "夜風", "Otto", "ひいらぎ", "穀雨", "柴犬", "Bram", "甘酒", "傘忘れた", "硯", "雁", "小寒", // Not translated.
        ],
        ["朝", "夕", "青", "白", "黒", "紅", "月", "星", "雪", "雨", "風", "春", "秋", "竹", "梅", "松", "波", "霧", "灯", "鈴"], // Not translated.
        [
            "丸", "彦", "乃", "助", "太郎", "之介", "香", "葉", "音", "代", "吉", "蔵", // Not translated.
            "千代", "次郎", "菜", "夜", "雄", "里", "介", "乃助", "江", "斗", "花", "兵衛", // Not translated.
        ]);

    static readonly NameSet korean = new(
        [
            "새봄", "Juniper", "느티나무", "빗소리", "Wick", "Tallow", "대그림자", "Nora", "첫눈", "황영감", "Moth", "자두", // Not translated.
            "Saffron", "먹물", "한양", "등꽃", "Rook", "백로", "탕후루", "저녁강", "조약돌", "청명", "Finch", "경단", // Not translated.
            "Ivo", "별똥별", "차반잔", "Miso", "콧노래", "햇살줍기", "Quill", "지나가던이", "나룻배", "Tansy", "아홉째", "길치", // Not translated.
            "버들", "밤바람", "Otto", "Holly", "곡우", "시바견", "Bram", "식혜", "우산깜빡", "벼루", "기러기", "소한", // Not translated.
        ],
        ["김", "이", "박", "최", "정", "강", "조", "윤", "장", "임", "한", "오", "서", "신", "권", "황", "안", "송", "류", "홍"], // Not translated.
        [
            "달빛", "별이", "산들", "바람", "가람", "누리", "하늘", "보름", "새벽", "나래", "한결", "다온", // Not translated.
            "미르", "아람", "초롱", "도담", "소리", "여울", "단비", "솔이", "마루", "한별", "이슬", "노을", // Not translated.
        ]);

    static readonly NameSet latin = new(
        [
            "Juniper", "Barnaby", "Mirela", "Wick", "Tallow", "OldJoe", "Nora", "Drizzle", "Moth", "Peaches", "Saffron", "Inkwell",
            "Rook", "Toffee", "Egret", "Pebble", "Tomas", "Finch", "Dumpling", "Ivo", "HalfACup", "Miso", "Sorrel", "Quill",
            "Passerby", "Skipper", "Tansy", "Nina", "Footsore", "Zephyr", "Otto", "Holly", "Barker", "Bram", "Cider", "NoBrolly",
            "Ludo", "Kestrel", "Vesper", "Biscuit", "Yarrow", "Anselm", "Thistle", "Olga", "Pip", "Mochi", "Rosalie", "Frost",
        ],
        [
            "Mar", "Hol", "Thor", "Lin", "Ren", "Oak", "Cal", "Wil", "Ros", "Lor", "Ken", "Ul", "Ash", "Pel", "Gar",
            "Sel", "Ver", "Nor", "Elm", "Dar", "Mil", "Tam", "Hal", "Corn", "Lan", "Bram", "Fen", "Fay", "Mal", "Dun",
        ],
        [
            "wick", "by", "a", "den", "o", "ric", "ley", "ina", "ton", "mir", "ia", "ford", "en",
            "well", "iko", "mond", "ra", "is", "bert", "une", "go", "lyn", "us", "dor", "ette", "wyn",
        ]);

    static readonly NameSet traditional = chinese.Convert(static name => string.Concat(name.Select(letter =>
        TraditionalLetters.IndexOf(letter) is var index and >= 0 && index % 2 == 0 ? TraditionalLetters[index + 1] : letter)));

    static NameSet ReadableNames => DisplayLanguage.Current switch
    {
        LanguageType.CN => chinese,
        LanguageType.CN_F => traditional,
        LanguageType.JP => japanese,
        LanguageType.KR => korean,
        _ => latin,
    };

    /// <summary>Names for the computer players in the villages. There are more names than needed.</summary>
    public static IReadOnlyList<string> InVillages => ReadableNames.InVillages;

    /// <summary>Returns a name for a computer player who is met in fights. Different numbers give different names.</summary>
    public static string InFights(int number)
    {
        var (_, starts, endings) = ReadableNames;
        return starts[number % starts.Length]
            + (number < starts.Length * endings.Length ? endings[(number * 5 + number / starts.Length) % endings.Length] : $"{number}");
    }

    sealed record NameSet(string[] InVillages, string[] Starts, string[] Endings)
    {
        public NameSet Convert(Func<string, string> convert) => new([.. InVillages.Select(convert)], [.. Starts.Select(convert)], [.. Endings.Select(convert)]);
    }
}
