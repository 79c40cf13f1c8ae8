namespace Lantern.Rules.Items;

public sealed partial class ItemUtil
{
    public ItemTemplate? FindTemplate(EncryptionItemData item) => ScriptObjectManager.GetInstance().dataTemplate.FindItem(item.ItemIndex, item.ItemType);

    /// <summary>Returns a note for items that can't be traded, or an empty string.</summary>
    public static string BindingTag(ItemTemplate template, bool isBound) =>
        template.cantTrade ? Tag("ccc", Word("不可交易")) : isBound ? Tag("ccc", Word("已绑定")) : "";

    /// <summary>Returns the name of a rarity. Special items and gems have none.</summary>
    public string GetRarityName(Rarity rarity) => rarity switch
    {
        Rarity.Normal => DisplayLanguage.GetWord("普通"),
        Rarity.Rare => DisplayLanguage.GetWord("稀有"),
        Rarity.SuperRare => DisplayLanguage.GetWord("超稀有"),
        Rarity.Legend => DisplayLanguage.GetWord("传说"),
        Rarity.Epic => DisplayLanguage.GetWord("史诗"),
        Rarity.Ancient => DisplayLanguage.GetWord("远古"),
        _ => "",
    };

    public string GetDiffName(DiffType diffType) => DisplayLanguage.GetWord(diffType switch
    {
        DiffType.Easy => "简单",
        DiffType.Normal => "普通",
        DiffType.Hard => "困难",
        DiffType.ExtremelyHard => "极难",
        DiffType.Master => "大师",
        _ => "未知",
    });

    /// <summary>Returns the bonus on the chance of rare drops for a hunter value, as a fraction.</summary>
    public float GetHunterValueAddition(float hunterValue) => hunterValue / 20000 + hunterValue / 500 * ((hunterValue - 500) / 100000) * 0.5f;
}
