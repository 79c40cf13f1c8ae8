namespace Lantern.Game.Foundation.Words;

/// <summary>Manages the display language, and translates the Chinese texts of code and data into it.</summary>
public sealed class LanguageManager : SceneSingleton<LanguageManager>
{
    const string PreferenceKey = "LanguageType";

    event Action<LanguageType>? LanguageChanged;

    protected override void Init()
    {
        var fallback = GameManager.GetInstance().haiwai ? LanguageType.EN : LanguageType.CN;
        var saved = (LanguageType)App.Preferences.GetInt(PreferenceKey, (int)fallback);
        Choose(Enum.IsDefined(saved) ? saved : fallback);
    }

    void Choose(LanguageType languageType)
    {
        DisplayLanguage.SetInClient(languageType);
        App.LetterShapes = languageType switch
        {
            LanguageType.KR => LetterShapes.Korea,
            LanguageType.JP => LetterShapes.Japan,
            LanguageType.CN_F => LetterShapes.Taiwan,
            _ => LetterShapes.Mainland,
        };
    }

    public LanguageType GetCurrentLanguageType() => DisplayLanguage.Current;

    public string GetWord(string keyString) => DisplayLanguage.GetWord(keyString);

    /// <summary>Returns the text in this language, or the Chinese text if there is no translation.</summary>
    public string GetWord(string keyString, LanguageType languageType) => DisplayLanguage.GetWord(keyString, languageType);

    public void SetLanguageType(LanguageType languageType)
    {
        Choose(languageType);
        App.Preferences.SetInt(PreferenceKey, (int)languageType);
        App.Preferences.Save();
        RefreshAllText();
        App.Notify(LanguageChanged, languageType);
    }

    /// <summary>Adds a listener that runs after every change of the language. It can't be removed.</summary>
    public void AddChangeLanguageTypeListener(Action<LanguageType> listener) => LanguageChanged += listener;

    /// <summary>Translates all texts in the scene, and draws all labels with the letter shapes of the language.</summary>
    public void RefreshAllText() => Translate(App.Scene);

    /// <summary>Translates the sender or title of a mail. Unknown texts are returned unchanged.</summary>
    public string GetTransWords(string? originString) => originString switch
    {
        null => "",
        "系统" or "System" => GetWord("系统"),
        MailTitle.Outbid => GetWord("竞拍失败"),
        MailTitle.Won => GetWord("竞拍成功"),
        MailTitle.Proceeds => GetWord("道具出售分红"),
        MailTitle.Unsold => GetWord("道具流拍"),
        MailTitle.OfflineIncome => GetWord("离线收益"),
        MailTitle.BagWasFull => GetWord("背包已满"),
        MailTitle.ArenaReward => GetWord("竞技场奖励"),
        MailTitle.Treasure => GetWord("地图宝箱"),
        MailTitle.BossHunt => GetWord("Boss狩猎"),
        MailTitle.SignInReward => GetWord("签到奖励"),
        MailTitle.ChallengeReward => GetWord("挑战奖励"),
        MailTitle.KillReward => GetWord("击杀奖励"),
        _ => originString,
    };

    public string GetBossKillMailTitle() => GetCurrentLanguageType() == LanguageType.CN ? "击杀奖励" : "Rewards";

    static void Translate(Node node)
    {
        for (var i = 0; i < node.Components.Count; i++)
        {
            (node.Components[i] as ITranslated)?.Translate();
            (node.Components[i] as Label)?.RefreshText();
        }
        for (var i = 0; i < node.Children.Count; i++)
            Translate(node.Children[i]);
    }
}
