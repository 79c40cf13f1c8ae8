using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

public sealed partial class InGamePanel
{
    const int FewestColumns = 4, MostColumns = 7;

    /// <summary>
    /// The menu, in the order in which its buttons stand. A feature that can be opened adds its one line below its name; where it is
    /// still missing, its sign and its word stand there already:
    /// <code>
    /// // Skills
    /// Tile("spell-book", "技能", Open&lt;RoleSkillPanel&gt;).Marked(NotifyManager.GetInstance().newSkillPoint),
    /// </code>
    /// </summary>
    static Node[] MenuButtons() =>
    [
        // Bag
        Tile("knapsack", "背包", Open<InventoryPanel>).Marked(BagNews.GetInstance().hasUpgrade).Marked(BagNews.GetInstance().hasPack),

        // Skills
        Tile("spell-book", "技能", Open<RoleSkillPanel>).Marked(NotifyManager.GetInstance().newSkillPoint),

        // Hero
        Tile("aura", "状态", Open<RoleStatePanel>).Marked(NotifyManager.GetInstance().upSoulLevel),

        // Monster cards
        Tile("card-joker", "图鉴", Open<MobCardDialog>),

        // Artifacts
        Tile("gem-pendant", "神器", Open<ArtifactDialog>),

        // Crafting
        Tile("anvil-impact", "制造", Open<CraftPanel>),

        // Shop
        Tile("market-stall", "商店", Open<GemShopDialog>),

        // Market: scales 交易

        // Mail
        Tile("envelope", "邮件", Open<MailPanel>).Marked(MailManager.GetInstance().newMails),

        // Friends, party, guild
        Tile("three-friends", "社交", Open<ChooseRelationDialog>),

        // Rankings
        Tile("laurel-crown", "排行", Open<RankingsDialog>),

        // Arena: crossed-swords 竞技

        // Draws: dice-six-faces-six 抽取

        // Daily bonus: calendar 签到

        // Raids: dragon-head 讨伐

        // Gem store

    ];

    /// <summary>Beside the hero, always in sight.</summary>
    static Node[] CornerButtons() =>
    [
        // World map
        CornerButton(Icon("treasure-map", 36), "世界地图", Open<WorldMapPanel>).Marked(HuntGuide.GetInstance().isBetterOpen),

        SettingsButton(),
    ];

    /// <summary>While nothing can be heard, its sign says so: the game is silent until the player raises the volume.</summary>
    static Button SettingsButton()
    {
        var settings = GameSettings.GetInstance();
        var sign = Icon("", 36);
        settings.musicAudio.Bind(sign, ShowSign);
        settings.effectAudio.Bind(sign, ShowSign);
        return CornerButton(sign, "设置", Open<SettingsDialog>);

        void ShowSign(float _) => sign.Sprite = Icons.Get(settings.musicAudio.Value + settings.effectAudio.Value > 0 ? "settings-knobs" : "speaker-off");
    }

    static Button CornerButton(Image icon, string name, Action open) => Button(
        Row(icon, Text(name, 26).Bold().OneLine()).Spacing(Theme.SmallGap).Aligned(Align.Center, Align.Center).Padding(new Insets(Theme.SmallGap, 0)).Height(60), open);

    /// <summary>One row while there is room in it, then two of one length.</summary>
    static GridLayout Menu()
    {
        var buttons = MenuButtons();
        return Grid(buttons.Length > MostColumns ? (buttons.Length + 1) / 2 : Math.Max(FewestColumns, buttons.Length), 136, buttons);
    }
}
