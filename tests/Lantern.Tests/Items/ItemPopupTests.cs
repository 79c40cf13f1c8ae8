/*
 * Opens item and equipment dialogs in a headless client and checks their texts and buttons, also
 * after the server has changed the item, the hero or the worn equipment behind an open dialog.
 * Most tests follow one path: set the hero's level or the worn pieces, show an item built by Piece
 * or OpenItem, let a frame pass, and read Scene. State that a dialog depends on is normally set
 * before it opens; where a message comes afterwards, the test is about the dialog keeping up.
 * Messages take the client's usual way in through FromServer.
 */
using Google.Protobuf;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Market;
using Proto;

namespace Lantern.Tests.Items;

/// <summary>Tests the item dialogs: descriptions, comparisons and available actions.</summary>
public sealed class ItemPopupTests : HeadlessApp
{
    public ItemPopupTests()
    {
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
    }

    /// <summary>
    /// Compares the buttons in order as well as by name. A locked item loses trading and
    /// dismantling and offers unlocking instead of locking. Forge experience of 1 is enough to take
    /// trading away. With days of service the cake also gets automatic use and the crate repeated
    /// use.
    /// </summary>
    [Theory]
    [InlineData("桂花糕", "使用 交易 锁定 拆解 批量拆解 分享")]
    [InlineData("桂花糕", "使用 解锁 分享", true)]
    [InlineData("桂花糕", "使用 锁定 拆解 批量拆解 分享", false, 0, 1)]
    [InlineData("桂花糕", "使用 自动使用(3) 交易 锁定 拆解 批量拆解 分享", false, 3)]
    [InlineData("木箱", "查看内容 打开 连续使用(3) 交易 锁定 拆解 批量拆解 分享", false, 3)]
    [InlineData("玄龟震秘籍", "学习 交易 锁定 拆解 批量拆解 分享")]
    [InlineData("招年幡", "召唤准备 交易 锁定 拆解 批量拆解 分享")]
    [InlineData("粗布囊", "佩戴 交易 锁定 拆解 批量拆解 分享")]
    [InlineData("药箱", "打开 快速收纳 交易 锁定 拆解 批量拆解 分享")]
    [InlineData("青铜原石", "交易 锁定 拆解 批量拆解 分享")]
    public void Item_dialog_offers_the_actions_that_fit_the_item(string name, string actions, bool isLocked = false, int daysOfService = 0, long forgeExp = 0)
    {
        FromServer(Messages.Vip, new Int32Array2Data { Values = { 1, daysOfService } });
        OpenItem(name, isLocked, forgeExp);
        // Only buttons with child nodes count, as the labels of the action buttons are read from
        // the nodes below them.
        Assert.Equal(actions.Split(' '), Scene.Shown<Button>().Where(static button => button.Node.Children.Count > 0)
            .SelectMany(static button => button.Node.Texts()));
    }

    [Fact]
    public void Open_item_dialog_shows_changes_and_closes_when_the_item_is_gone()
    {
        var item = OpenItem("桂花糕");
        // Kept from before the update, so it still says that the item is unlocked.
        var itemBefore = RoleInventoryManager.GetInstance().GetList((ItemType)item.ItemType)[0];
        item = new(item) { IsLocked = true };
        FromServer(Messages.ItemUpdated, item);
        Frame();
        Assert.Contains("解锁", Scene.Texts());
        ItemDialog.GetInstance().Hide();
        // Shows the outdated object on purpose: the dialog has to look up the current state of the
        // item instead of trusting what it is given.
        ItemUtil.GetInstance().ShowItemData(itemBefore);
        Frame();
        Assert.Contains("解锁", Scene.Texts());
        // Must be fetched before the removal, as the list has no such item afterwards.
        var found = RoleInventoryManager.GetInstance().GetList((ItemType)item.ItemType)[0];
        FromServer(Messages.ItemRemoval, new Int64Array2Data { Values = { item.Id, item.ItemType } });
        Frame();
        Assert.False(ItemDialog.GetInstance().Node.Active);

        // The item is gone, but a tap on the notice about it still describes it, without actions.
        ItemUtil.GetInstance().ShowItemData(found);
        Frame();
        Assert.Contains(Scene.Texts(), static text => text.Contains("桂花糕"));
        Assert.DoesNotContain("拆解", Scene.Texts());
    }

    /// <summary>
    /// The dialog opens for a stack of 3 and has to follow the update to 23 without being opened
    /// again. Once the stack is removed there is nothing left to confirm, so it closes by itself.
    /// </summary>
    [Fact]
    public void Dismantling_dialog_shows_the_current_number_and_closes_when_none_is_left()
    {
        var item = OpenItem("桂花糕");
        ItemDialog.GetInstance().Node.Click("拆解");
        FromServer(Messages.ItemUpdated, new ItemData(item) { ItemParam = 23 });
        Frame();
        Assert.Contains(SellConfirmDialog.GetInstance().Node.Texts(), static text => text.EndsWith(" x23", StringComparison.Ordinal));
        FromServer(Messages.ItemRemoval, new Int64Array2Data { Values = { item.Id, item.ItemType } });
        Frame();
        Assert.False(SellConfirmDialog.GetInstance().Node.Active);
    }

    [Fact]
    public void Found_piece_offers_only_what_is_still_possible()
    {
        // The piece is neither in the bag nor worn, so none of the three actions makes sense.
        // After the message it is worn, and taking it off is the only one left.
        var found = Piece("竹弓", 1);
        ItemUtil.GetInstance().ShowItemData(EncryptionUtils.GetInstance().EncryptionItemData(found));
        Frame();
        Assert.Empty(Scene.Texts().Intersect(["佩戴", "卸载", "拆解"]));

        FromServer(Messages.EquipmentAdded, new RoleEquipmentValue { EquipmentData = found });
        ItemUtil.GetInstance().ShowItemData(EncryptionUtils.GetInstance().EncryptionItemData(found));
        Frame();
        Assert.Equal(["卸载"], Scene.Texts().Intersect(["佩戴", "卸载", "拆解"]));
    }

    /// <summary>
    /// The same carried item is shown in two ways. With the warehouse open, ShowItemData offers to
    /// put it in, while ShowWarehouseItemData treats it as lying in the warehouse and offers to
    /// take it out.
    /// </summary>
    [Fact]
    public void Items_can_be_stored_and_taken_out_while_the_warehouse_is_open()
    {
        WarehouseManager.GetInstance().isOpen.Value = true;
        OpenItem("桂花糕");
        Assert.Contains("放入仓库", Scene.Texts());
        ItemUtil.GetInstance().ShowWarehouseItemData(RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData()[0]);
        Frame();
        Assert.Contains("取出", Scene.Texts());
    }

    /// <summary>
    /// Pages count from 0 and the last one is 5. Of the first three buttons the first goes back and
    /// the second forward; the third must stay enabled on every page tested.
    /// </summary>
    [Theory]
    [InlineData(0, false, true)]
    [InlineData(3, true, true)]
    [InlineData(5, true, false)]
    public void Warehouse_page_buttons_are_disabled_at_the_first_and_last_page(int page, bool canGoBack, bool canGoForward)
    {
        Open<WarehouseDialog>();
        FromServer(Messages.Warehouse, new WarehouseData { PageIndex = page });
        Frame();
        Assert.Equal([canGoBack, canGoForward, true], View<WarehouseDialog>().Node.Shown<Button>().Take(3).Select(static button => button.Interactable));
    }

    /// <summary>
    /// The level is checked before the cost. At 19 the box only names the required level of 20; at
    /// 20 the missing items are listed and can be bought at once.
    /// </summary>
    [Theory]
    [InlineData(19, false, "等级需求:20")]
    [InlineData(20, true, "使用需要消耗:")]
    public void Missing_items_for_a_use_are_offered_if_the_level_is_high_enough(int level, bool isOffered, string reason)
    {
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = 1, Level = level }));
        OpenItem("锦盒");
        Scene.Click("打开");
        Frame();
        Assert.Contains(Scene.Texts(), text => text.StartsWith(reason));
        Assert.Equal(isOffered, Scene.Texts().Contains("快速购买"));
    }

    /// <summary>
    /// The hero's level of 1 is below the required 10. The sword also has no random stats, so there
    /// is nothing to reforge. The tap must still name the reason, even where the button is shown as
    /// disabled.
    /// </summary>
    [Theory]
    [InlineData("佩戴", "等级需求:10")]
    [InlineData("重铸", "这件装备没有随机属性")]
    public void Unavailable_equipment_actions_explain_the_reason(string action, string reason)
    {
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = 1, Level = 1 }));
        EquipmentDialog.GetInstance().Show(EncryptionUtils.GetInstance().EncryptionItemData(Piece("黑铁剑", 1)), EquipmentShowType.InInventorySlot);
        Frame();
        Scene.Click(action);
        Frame();
        Assert.Contains(Scene.Texts(), text => text.StartsWith(reason));
    }

    [Theory]
    [InlineData("黑铁剑", "佩戴", 10)]
    [InlineData("锦盒", "打开", 20)]
    public void Level_up_enables_the_action_in_an_open_item_dialog(string name, string action, int level)
    {
        // Starts one level below the requirement, so that a single level-up crosses it.
        var hero = new RoleStateData { Id = 1, Level = level - 1 };
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(hero));
        // The level-up message names the hero by id, so the role list needs a hero with the same
        // id 1 as the current role.
        RoleManager.GetInstance().RefreshRoleList(new RoleList { Roles = { new RoleData { StateData = hero } } });
        // The name decides which dialog is tested: crates and the like are item templates, while
        // swords are found only among the equipment.
        if (DataTemplate.Shipped.itemTemplates.Any(item => item.name == name))
            OpenItem(name);
        else
            EquipmentDialog.GetInstance().Show(EncryptionUtils.GetInstance().EncryptionItemData(Piece(name, 1)), EquipmentShowType.InInventorySlot);
        Frame();
        Assert.False(CanBeUsed());
        FromServer(Messages.LevelUp, new IntArrayData { Int64Values = { 1 }, Int32Values = { level } });
        Frame();
        Assert.True(CanBeUsed());

        // Reads the button afresh at each call, so it also works if the dialog has been rebuilt in
        // the meantime.
        bool CanBeUsed() => Scene.Shown<Button>().First(button => button.Node.Texts().Contains(action)).Interactable;
    }

    /// <summary>
    /// At level 4 the requirement of level 5 is marked in red. The panel stays open during the
    /// level-up and has to drop the mark by itself.
    /// </summary>
    [Fact]
    public void Level_up_removes_level_warnings_from_an_open_list()
    {
        var hero = new RoleStateData { Id = 1, Level = 4 };
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(hero));
        RoleManager.GetInstance().RefreshRoleList(new RoleList { Roles = { new RoleData { StateData = hero } } });
        Open<CraftPanel>();
        Frame();
        Assert.Contains(Scene.Texts(), static text => text.Contains("<color=#f33>Lv.5</color>"));
        FromServer(Messages.LevelUp, new IntArrayData { Int64Values = { 1 }, Int32Values = { 5 } });
        Run(0.1);
        Assert.DoesNotContain(Scene.Texts(), static text => text.Contains("<color=#f33>Lv.5</color>"));
    }

    /// <summary>
    /// An ItemParam of -1 means that the stats haven't been identified yet; any packed stats, here
    /// 1, rule out a sale.
    /// </summary>
    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void Identified_equipment_cannot_be_put_on_sale(int packedStats, bool canBeSold)
    {
        // The template has to be tradable and have rolled stats, or the button would be missing
        // for another reason and the second case would prove nothing.
        var piece = Piece(DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.HasRolledStats && TradeRules.IsTradable(piece)).name, 1);
        piece.ItemParam = packedStats;
        EquipmentDialog.GetInstance().Show(EncryptionUtils.GetInstance().EncryptionItemData(piece), EquipmentShowType.InInventorySlot);
        Frame();
        Assert.Equal(canBeSold, Scene.Texts().Contains("交易"));
    }

    /// <summary>
    /// Shows a template without an item, so the texts come from the shipped data alone. The attack
    /// speed is stored in hundredths: 90 reads as 0.90.
    /// </summary>
    [Fact]
    public void Weapon_preview_shows_its_attack_speed_and_description()
    {
        ItemUtil.GetInstance().ShowItemTemplate(DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.name == "竹弓"));
        Frame();
        Assert.Contains("0.90", Scene.Texts());
        Assert.Contains("竹子做的弓,轻巧顺手。", Scene.Texts());
    }

    /// <summary>
    /// Each row has just one kind of bonus. Enchant experience of 500 gives +30 in the first; in
    /// the second, forge level 6 adds 10 to a basic value of 10, which makes 20.
    /// </summary>
    [Theory]
    [InlineData("千灯剑", 0, 500, "<color=#00AAFFFF>+30</color>")]
    [InlineData("落月弓", 6, 0, "<color=#3bf>20</color>(10<color=#3bf>+10</color>)")] // The total, then the basic value and the bonus.
    public void Equipment_text_shows_bonuses_from_enchanting_and_forging(string name, int forged, long enchantExp, string bonus)
    {
        var piece = Piece(name, 1, forged);
        piece.EnchantExp = enchantExp;
        ItemUtil.GetInstance().ShowItemData(EncryptionUtils.GetInstance().EncryptionItemData(piece));
        Frame();
        Assert.Contains(Scene.Texts(), text => text.Contains(bonus));
    }

    [Fact]
    public void Item_that_is_not_on_sale_can_be_crafted_or_bought_for_gems()
    {
        var key = DataTemplate.Shipped.itemTemplates.First(static item => item.name == "铜钥匙");
        var offer = new ExGoodsValue { ItemData = new ItemData { ItemIndex = key.index.Value, ItemType = (int)key.itemType, ItemParam = 1 } };
        View<FastBuyItemDialog>().Show(key);
        // Until the list of offers has arrived, the dialog can't know whether the key is on sale,
        // so it must not suggest other sources. A list with the key keeps them hidden, and only a
        // list without it shows them.
        Assert.Equal([], SourceButtons());
        FromServer(Messages.FastBuy, new ExGoodsListData { ExGoodsValues = { offer } });
        Assert.Equal([], SourceButtons());
        FromServer(Messages.FastBuy, new ExGoodsListData());
        Assert.Equal(["打造", "宝石商铺"], SourceButtons());
        Scene.Click("打造");
        Assert.Equal((false, true), (View<FastBuyItemDialog>().IsShown, View<CraftDialog>().IsShown));

        // There is no yield here, so the frame passes at the call and not when the result is read.
        IEnumerable<string> SourceButtons()
        {
            Frame();
            return Scene.Texts().Where(static text => text is "打造" or "宝石商铺");
        }
    }

    [Fact]
    public void Owned_count_includes_storage_boxes()
    {
        var cake = DataTemplate.Shipped.itemTemplates.First(static item => item.name == "桂花糕");
        // The dialog opens before the box contents are known, so the count has to change from
        // outside while it is shown. The bag is empty, and all 37 come from the box.
        View<FastBuyItemDialog>().Show(cake);
        FromServer(Messages.StorageBox, new RoleStorageData
        {
            RoleStorageItemValues = { new RoleStorageItemValue { ItemIndex = cake.index.Value, ItemType = (int)cake.itemType, ItemNumber = 37 } }
        });
        Frame();
        Assert.Contains(Scene.Texts(), static text => text.Contains("已有:37"));
    }

    [Fact]
    public void Equip_animation_is_not_played_for_the_equipment_of_the_next_hero()
    {
        View<InventoryPanel>().Show(ItemType.Equipment);
        // The array is filled from left to right, so these are three steps in a row. The first
        // list only tells what is already worn, the second puts on a new piece, and the third
        // takes everything off.
        Assert.Equal([false, true, false], new[] { WearAndCheckAnimation(1), WearAndCheckAnimation(2), WearAndCheckAnimation() });
        // The hero has taken the piece off, and puts it on again.
        Assert.True(WearAndCheckAnimation(2));
        // After leaving, the next list belongs to another hero. Piece 3 is new compared with the
        // last list, but must count as already worn.
        RoleInGame.GetInstance().Leave();
        View<InventoryPanel>().Show(ItemType.Equipment);
        Assert.False(WearAndCheckAnimation(3));

        bool WearAndCheckAnimation(params long[] worn)
        {
            // Lets the animation of the step before run out, as a slot that is still enlarged
            // would be taken for a new one.
            Run(0.5);
            FromServer(Messages.WornEquipment, new RoleEquipmentData
            {
                EquipmentValue = { worn.Select(id => new RoleEquipmentValue { EquipmentData = Piece("竹弓", id) }) }
            });
            Frame();
            return View<InventoryPanel>().Node.Shown<ItemDataSlot>().Any(static slot => slot.Node.Pose.Scale.X > 1);
        }
    }

    [Fact]
    public void Equipment_dialog_compares_an_item_with_the_worn_one()
    {
        var (worn, better, worse) = (Piece("黑铁剑", 1, forged: 2), Piece("白银剑", 2), Piece("青铜剑", 3));
        FromServer(Messages.WornEquipment, new RoleEquipmentData { EquipmentValue = { new RoleEquipmentValue { EquipmentData = worn } } });
        FromServer(Messages.CarriedEquipment, new RoleInventoryItemData { ItemData = { better, worse } });
        Assert.Equal("▲", ShowAndReadArrow(better));
        Assert.Equal("▼", ShowAndReadArrow(worse));
        // The worn piece isn't compared with itself, so no line with an attack value is found and
        // the result is empty.
        Assert.Equal("", ShowAndReadArrow(worn));

        // Returns the arrow in front of the attack value in the comparison.
        string ShowAndReadArrow(ItemData piece)
        {
            EquipmentDialog.GetInstance().Show(EncryptionUtils.GetInstance().EncryptionItemData(piece), EquipmentShowType.InInventorySlot);
            Frame();
            // The arrow is the character right after the opening colour tag, hence the first '>'
            // plus one. Distinct reduces several such lines to one arrow if they agree; two
            // different arrows would both be returned and fail the test.
            return string.Concat(Scene.Texts().SelectMany(static text => text.Split('\n')).Where(static line => line.Contains("攻击力 "))
                .Select(static line => line[line.IndexOf('>') + 1]).Distinct());
        }
    }

    [Fact]
    public void Comparison_lists_the_enchant_skills_that_would_be_lost()
    {
        var (worn, found) = (Piece("黑铁项链", 1), Piece("夜行项链", 2));
        var skill = DataTemplate.Shipped.skillTemplates.First(static skill => skill.name == "坚韧");
        // A packed skill is its index times 10 plus its level, so the final 1 is what the
        // comparison shows as Lv.1.
        worn.ItemExtraValue3 = ItemUtil.PackSkills([skill.index.Value * 10 + 1]);
        FromServer(Messages.WornEquipment, new RoleEquipmentData { EquipmentValue = { new RoleEquipmentValue { EquipmentData = worn } } });
        ItemUtil.GetInstance().ShowItemData(EncryptionUtils.GetInstance().EncryptionItemData(found));
        Frame();
        Assert.Contains(Scene.Texts(), static text => text.Contains("▼ 坚韧 Lv.1"));
    }

    /// <summary>A higher level isn't always better: a well-forged simple bow can hit harder, and sandals can have all stats of boots.</summary>
    [Theory]
    [InlineData("竹弓", 0, "青铜弓", true)]
    [InlineData("竹弓", 6, "青铜弓", false)]
    [InlineData("草鞋", 0, "青铜靴子", false)]
    [InlineData("青铜靴子", 0, "草鞋", true)]
    [InlineData("青铜锤", 0, "竹弓", true)]
    [InlineData("流沙皮帽", 0, "流沙皮帽", false)]
    [InlineData("流沙皮帽", 0, "流沙皮帽", true, 3)]
    public void Bag_marks_equipment_that_is_better_than_the_worn_one(string worn, int forged, string found, bool isBetter, int hpTier = 0)
    {
        // The job matters for the comparison as well as the level: the row with the hammer expects
        // a simple bow to be better for this one.
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData
        {
            Id = 1, JobId = DataTemplate.Shipped.jobTemplates.First(static job => job.name == "游侠").index.Value, Level = 5
        }));
        var carried = Piece(found, 2);
        // Replaces the stats with a single one for health. In the last two rows both hats are the
        // same, so only its tier, 0 or 3, decides.
        carried.ItemParam = ItemUtil.PackRandomStats([(StateType.MaxHp, hpTier)]);
        FromServer(Messages.CarriedEquipment, new RoleInventoryItemData { ItemData = { carried } });
        FromServer(Messages.WornEquipment, new RoleEquipmentData());
        View<InventoryPanel>().Show(ItemType.Equipment);
        Frame();
        // With nothing worn, every piece found is an improvement. This also proves that the arrow
        // is there before its absence is checked below.
        Assert.True(HasArrow());
        FromServer(Messages.WornEquipment, new RoleEquipmentData { EquipmentValue = { new RoleEquipmentValue { EquipmentData = Piece(worn, 1, forged) } } });
        Run(0.1);
        Assert.Equal(isBetter, HasArrow());
        // The market marks it, too, even if the gain is small.
        Assert.Equal(isBetter, new Goods(1, EncryptionUtils.GetInstance().EncryptionItemData(carried), TradeMoney.Gems, 1).LevelAndGain().Contains('▲'));

        bool HasArrow() => Scene.Shown<UiInventoryItem>().Any(static cell => cell.Node.Texts().Contains("▲"));
    }

    /// <summary>
    /// Sets the current and the highest forge level to the same value, so texts show one level and
    /// not two. The type is left at its default, and an unknown name throws.
    /// </summary>
    static ItemData Piece(string name, long id, int forged = 0) =>
        new()
        {
            Id = id, ItemIndex = DataTemplate.Shipped.equipmentTemplates.First(piece => piece.name == name).index.Value, ItemParam = 1,
            ItemExtraValue = forged, ItemExtraValue2 = forged
        };

    /// <summary>
    /// Adds a stack of 3 through a server message and shows what the bag made of it. It takes the
    /// first entry of the item's type, so the bag must not hold others of that type. The returned
    /// message can be copied with changes to update the same id 7 later.
    /// </summary>
    ItemData OpenItem(string name, bool isLocked = false, long forgeExp = 0)
    {
        var template = DataTemplate.Shipped.itemTemplates.First(item => item.name == name);
        var item = new ItemData
        {
            Id = 7, ItemIndex = template.index.Value, ItemType = (int)template.itemType, ItemParam = 3, IsLocked = isLocked, ForgeExp = forgeExp
        };
        FromServer(Messages.ItemAdded, item);
        ItemUtil.GetInstance().ShowItemData(RoleInventoryManager.GetInstance().GetList(template.itemType)[0]);
        Frame();
        return item;
    }

    static void FromServer<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => Receive(message, payload);
}
