/*
 * Builds a crafting page with one tab per item type and fills its list with recipes from
 * CombineManager. Build creates the widgets and has to run before SetUp, which gives the sort
 * button its options and binds the inventory lists. A tab or sort choice changes currentTabIndex
 * and shownGroup, and Refresh then filters the recipes by both and passes them through
 * CraftOrder.Arrange to the list.
 */
using Lantern.Engine.Drawing;
using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.Equipment;

/// <summary>Lists the items that the role can craft.</summary>
public sealed class CraftPanel : BasePanel
{
    /// <summary>
    /// Tabs are numbered 0 to 3, and Recipes compares that number with the numeric value of
    /// itemType. tabNames needs an entry for each.
    /// </summary>
    const int TypeCount = 4;

    static readonly string[] tabNames = ["装备", "材料", "补给", "特殊"];
    /// <summary>
    /// Indexed by group number, with entry 0 for all items. The equipment tab takes only entry 0
    /// from here, because its other groups are equipment types.
    /// </summary>
    static readonly (string Icon, string Name)[] groups =
    [
        ("anvil", "全部"), ("metal-bar", "材料"), ("anvil-impact", "强化材料"), ("gem-pendant", "稀有"), ("magic-swirl", "特殊"), ("bowl-of-rice", "食物"),
        ("dragon-head", "召唤"), ("tied-scroll", "门票"),
    ];

    readonly Toggle[] tabButtons = new Toggle[TypeCount];

    /// <summary>Numbers of the item groups that the sort button offers on each tab; 0 = all items.</summary>
    readonly int[][] groupOptions = new int[TypeCount][];
    UiSortButton uiSortButton = null!;
    RowList<CombineTargetDetail, UiCraftBoxItem> uiCraftAdapter = null!;
    int currentTabIndex;
    int shownGroup;

    protected override void SetUp()
    {
        for (var type = 0; type < TypeCount; type++)
        {
            // Group 0 comes first, then the groups that occur, in ascending order. Recipes in
            // groups 3, 1, 3 and 0 give [0, 1, 3], so those in group 0 are listed only under all
            // items.
            groupOptions[type] = [0, .. Recipes(type).Select(GroupOf).Where(static group => group > 0).Distinct().Order()];
            uiSortButton.sortItems.Add(new SortItem
            {
                itemType = type,
                sprites = [.. groupOptions[type].Select(group => SpriteOf(type, group))],
                titleStrings = [.. groupOptions[type].Select(group =>
                    type == 0 && group > 0 ? DisplayLanguage.GetLanguageName(LanguageType.CN, (EquipmentType)(group - 1))! : groups[group].Name)],
            });
            tabButtons[type].Node.Active = Recipes(type).Any();
        }
        uiSortButton.AddOnActionListener((page, option) =>
        {
            // The option is a position in groupOptions, not a group number: with [0, 1, 3], option
            // 2 selects group 3.
            shownGroup = groupOptions[page][option];
            Refresh();
        });
        tabButtons[0].IsOn = true;
        // Rows are dimmed according to the owned materials, so changes to these lists redraw the
        // rows after 0.05 seconds without selecting the recipes again.
        foreach (var type in (ItemType[])[ItemType.Item, ItemType.Supplies, ItemType.Special])
            RoleInventoryManager.GetInstance().GetList(type).Bind(this, _ => Later(0.05f, uiCraftAdapter.Refresh, this));
        StorageBoxManager.GetInstance().storage.Bind(this, _ => Later(0.05f, uiCraftAdapter.Refresh, this));
    }

    void OnTabButtonClick(int index)
    {
        (currentTabIndex, shownGroup) = (index, 0);
        // The group is reset before this because its number has another meaning on each kind of
        // tab: 3 is equipment type 2 on tab 0, but groups[3] elsewhere.
        uiSortButton.SetPageItemType(index);
        Refresh();
    }

    protected override void Refresh() =>
        uiCraftAdapter.Show(CraftOrder.Arrange(Recipes(currentTabIndex).Where(recipe => shownGroup < 1 || GroupOf(recipe) == shownGroup)));

    /// <summary>Returns the recipes for one type of item. Skill books are left out if the hero can't learn anything from them.</summary>
    static IEnumerable<CombineTargetDetail> Recipes(int type) => CombineManager.GetInstance().GetAllCombineTargetDetail().Where(recipe =>
        recipe.craftNum.Value != 0 && !recipe.craftHide && (int)recipe.targetItemTemplate.itemType == type
        && (recipe.targetItemTemplate.suppliesDetail.skillUnlockDetails is not [var book, ..]
            || RoleSkillManager.GetInstance().CheckSkillStatus(book.skillTemplate.index.Value, book.skillLevel) == 1));

    /// <summary>
    /// Equipment types are shifted by 1 to keep 0 free for all items. SpriteOf and the titles in
    /// SetUp subtract it again.
    /// </summary>
    static int GroupOf(CombineTargetDetail recipe) =>
        recipe.targetItemTemplate is EquipmentTemplate piece ? (int)piece.equipmentType + 1 : (int)recipe.targetItemTemplate.itemSortType;

    static Sprite SpriteOf(int type, int group) =>
        type == 0 && group > 0 ? UiResourcesManager.GetInstance().GetEquipmentTypeSprite((EquipmentType)(group - 1))! : Icons.Get(groups[group].Icon)!;

    protected override Node Build()
    {
        for (var type = 0; type < TypeCount; type++)
        {
            // The callback needs its own copy, because the loop variable is shared and would be 4
            // for every tab after the loop.
            var index = type;
            tabButtons[type] = Tab(tabNames[type], isOn => { if (isOn) OnTabButtonClick(index); }).GrowX();
        }
        return Page("制造",
            Row(
                Amount(TextIcons.SoulStone,
                    Text().Shows(RoleInventoryManager.GetInstance().roleInventoryData, static data => $"{data.SpriteStones:N0}"), Theme.Jade).GrowX(),
                Amount(TextIcons.Gem, Text().Shows(RoleInventoryManager.GetInstance().roleInventoryData, static data => $"{data.Gem:N0}"), Theme.Gem).GrowX(),
                (uiSortButton = Node.Create<UiSortButton>()).Width(320)),
            Tabs(tabButtons),
            Scroll(uiCraftAdapter = Rows<CombineTargetDetail, UiCraftBoxItem>(UiCraftBoxItem.Height, "这里没有可以打造的东西。", CraftOrder.Columns)).GrowY());
    }
}
