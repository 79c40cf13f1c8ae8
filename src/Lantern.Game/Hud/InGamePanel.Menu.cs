using Lantern.Game.Challenges;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

public sealed partial class InGamePanel
{
    /// <summary>
    /// Returns the buttons of the menu in their order. A feature adds one line with its icon, its name and the view that it opens:
    /// <code>
    /// Tile("spell-book", "技能", Open&lt;RoleSkillPanel&gt;).Marked(NotifyManager.GetInstance().newSkillPoint),
    /// </code>
    /// </summary>
    static Node[] MenuButtons() =>
    [
        // Used every minute
        Tile("knapsack", "背包", Open<InventoryPanel>).Guides(GuideEvent.OpenPack).Guides(GuideEvent.Wear).Guides(GuideEvent.Forge),
        Tile("spell-book", "技能", Open<RoleSkillPanel>).Marked(NotifyManager.GetInstance().newSkillPoint).Guides(GuideEvent.Learn),
        Tile("aura", "状态", Open<RoleStatePanel>).Marked(NotifyManager.GetInstance().canRaiseSoulLevel).Marked(NotifyManager.GetInstance().hasAttributePoints)
            .Guides(GuideEvent.RaiseSoul).Guides(GuideEvent.SpendPoints),
        Tile("anvil-impact", "制造", Open<CraftPanel>),
        Tile("three-friends", "社交", Open<ChooseRelationDialog>),
        Tile("envelope", "邮件", Open<MailPanel>).Marked(MailManager.GetInstance().newMails),

        // Used every day
        Tile("dungeon-gate", "地牢", Open<DungeonListDialog>),
        Tile("dragon-head", "讨伐", Open<RaidBossListDialog>),
        Tile("crossed-swords", "竞技", ArenaChooseTypeDialog.Enter),
        Tile("scales", "交易", Open<ExchangeDialog>).Marked(ExchangeManager.GetInstance().hasNewLots),
        Tile("calendar", "签到", Open<DailyLoginBonusDialog>).Marked(DailyLoginBonusManager.GetInstance().hasGift),

        // Rarely used
        Tile("market-stall", "商店", Open<GemShopDialog>),
        Tile("dice-six-faces-six", "抽取", Open<GachaDialog>),
        Tile("gem-pendant", "神器", Open<ArtifactDialog>),
        Tile("card-joker", "图鉴", Open<MobCardDialog>),
        Tile("podium-winner", "排行", Open<RankingsDialog>),
        Tile("gems", "充值", Open<GemStoreDialog>),
    ];

    /// <summary>Returns the buttons beside the hero, which are always visible.</summary>
    static Node[] CornerButtons() =>
    [
        CornerButton(Icon("treasure-map", 36), "世界地图", Open<WorldMapPanel>)
            .Guides(static () => NewbieGuideManager.FirstVillageGoal).Guides(GuideEvent.Travel),

        SettingsButton(),
    ];

    /// <summary>Creates the button for the settings. Its icon shows if the game is silent, which it is until the player raises the volume.</summary>
    static Button SettingsButton()
    {
        var settings = GameSettings.GetInstance();
        var icon = Icon("", 36);
        settings.musicVolume.Bind(icon, ShowIcon);
        settings.effectVolume.Bind(icon, ShowIcon);
        return CornerButton(icon, "设置", Open<SettingsDialog>);

        void ShowIcon(float _) => icon.Sprite = Icons.Get(settings.musicVolume.Value + settings.effectVolume.Value > 0 ? "settings-knobs" : "speaker-off");
    }

    static Button CornerButton(Image icon, string name, Action open) => Button(
        Row(icon, Text(name, 26).Bold().OneLine()).Spacing(Theme.SmallGap).Aligned(Align.Center, Align.Center)
            .Padding(new Insets(Theme.SmallGap, 0)).Height(60), open);
}
