/*
 * Tests the list of items to dismantle, which DeleteListDialog keeps while the bag's cells add or
 * remove items by taps. Swords are given on the server, and each test waits until they appear in
 * the bag before it touches the cells. A single tap toggles an item, and two quick taps select all
 * items of its kind but spare valuable ones. The tests also cover slow taps, items arriving
 * between taps, and closing and reopening the list.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;

namespace Lantern.Tests.Items;

/// <summary>Tests dismantling many items at once without losing valuable ones.</summary>
public sealed class DismantlingTests : AccountTest
{
    static readonly EquipmentTemplate sword = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.name == "青铜剑");

    [Fact]
    public void Double_tap_selects_all_items_of_a_kind_except_valuable_ones()
    {
        EnterWorld();
        RunOnServer(static session =>
        {
            session.Give(sword, 9);
            var pieces = session.Bag(ItemType.Equipment);
            // Four of the nine swords are made special, each in another way, which leaves five
            // plain ones. The two bound swords are given afterwards, so they aren't touched by
            // these indexes.
            pieces[0].IsLocked = true;
            pieces[1].ItemExtraValue2 = 1;
            pieces[2].EnchantExp = 600;
            pieces[3].ForgeExp = 1;
            session.Give(sword, 2, isBound: true);
        });
        Click("背包");
        WaitFor(() => Cells.Count == 11);
        var plain = Cells.Last(static cell => cell.Item is { IsBinding: false, ItemExtraValue2: 0, EnchantExp: 0, ForgeExp: 0 });
        DeleteListDialog.GetInstance().AddItem(plain.Item);
        RunBoth(0.1);
        // The locked sword can't be selected at all. The enchanted one can still be tapped by
        // hand, though a double tap on another sword leaves it out.
        Assert.False(Cells[0].Node.GetComponent<Button>()!.Interactable);
        Assert.True(Cells.Single(static cell => cell.Item.EnchantExp > 0).Node.GetComponent<Button>()!.Interactable);
        DoubleTap(Cells.First(cell => cell != plain && cell.Item is { IsLocked: false, IsBinding: false, ItemExtraValue2: 0, EnchantExp: 0, ForgeExp: 0 }));
        // The five plain swords, including the one that was already in the list. Bound swords are
        // a kind of their own and add two more below.
        Assert.Equal(5, DeleteListDialog.GetInstance().GetDeleteList().Count);
        DoubleTap(Cells.First(static cell => cell.Item.IsBinding));
        Assert.Equal(7, DeleteListDialog.GetInstance().GetDeleteList().Count);

        See("获得:");
        // The notice about the given swords must have appeared before the reset. Otherwise it
        // could arrive later and be taken for a gain from dismantling.
        FightGains.GetInstance().Reset();
        Game.Tap("拆解");
        // An accidental second tap doesn't stop the dismantling.
        Game.Tap("停止");
        WaitFor(static () => !DeleteListDialog.GetInstance().IsShown);
        // Of 11 swords, 7 are dismantled, so the four special ones remain.
        WaitFor(() => Cells.Count == 4);
        Assert.Empty(FightGains.GetInstance().Gains);
        RunOnServer(static session =>
        {
            Assert.Equal(4, session.Bag(ItemType.Equipment).Count);
            // Each dismantled sword yields its price in soul stones, and the remaining four add
            // nothing.
            Assert.Equal(7 * sword.price.Value, session.Owned(Money.SoulStones));
        });
    }

    [Fact]
    public void Dismantling_list_closed_by_a_fight_opens_again_with_the_bag()
    {
        EnterWorld();
        RunOnServer(static session => session.Give(sword, 2));
        Click("背包");
        WaitFor(() => Cells.Count == 2);
        DeleteListDialog.GetInstance().AddItems(Cells.ConvertAll(static cell => cell.Item));
        // Closes the list together with the bag but must not empty it.
        PanelManager.GetInstance().CloseAllViews();
        Click("背包");
        Assert.True(DeleteListDialog.GetInstance().IsShown);
        RunBoth(0.1);
        Cells[0].Node.GetComponent<Button>()!.Click();
        // Both swords were still in the list, so tapping one of them leaves the other.
        Assert.Single(DeleteListDialog.GetInstance().GetDeleteList());
    }

    [Fact]
    public void Dismantling_many_items_from_the_notice_of_a_found_one_opens_the_bag()
    {
        EnterWorld();
        RunOnServer(static session => session.Give(sword, 2));
        WaitFor(static () => RoleInventoryManager.GetInstance().GetList(ItemType.Equipment).Count == 2);
        // The bag isn't open here, so the item is taken from the inventory manager and not from a
        // cell.
        DeleteListDialog.GetInstance().AddItem(RoleInventoryManager.GetInstance().GetList(ItemType.Equipment)[0]);
        Assert.Same(DeleteListDialog.GetInstance(), PanelManager.GetInstance().FindTop());
        RunBoth(0.1);
        // The bag has opened beneath the list, which stays on top.
        Assert.Equal(2, Cells.Count);
    }

    /// <summary>The first tap removes the item from the list, which is then empty.</summary>
    [Fact]
    public void Double_tap_on_the_only_selected_item_selects_all_of_its_kind()
    {
        EnterWorld();
        RunOnServer(static session => session.Give(sword, 3));
        Click("背包");
        WaitFor(() => Cells.Count == 3);
        DeleteListDialog.GetInstance().AddItem(Cells[1].Item);
        RunBoth(0.1);
        // The first tap empties the list. The second must still count as part of a double tap and
        // select all three, not close the dialog or select just one.
        DoubleTap(Cells[1]);
        Assert.True(DeleteListDialog.GetInstance().IsShown);
        Assert.Equal(3, DeleteListDialog.GetInstance().GetDeleteList().Count);
    }

    /// <summary>The button for forging appears between the two taps.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Slow_double_tap_on_the_only_selected_item_leaves_it_selected(bool hitsForgeButton)
    {
        EnterWorld();
        RunOnServer(static session => session.Give(sword, 3));
        Click("背包");
        WaitFor(() => Cells.Count == 3);
        DeleteListDialog.GetInstance().AddItem(Cells[1].Item);
        RunBoth(0.1);
        Cells[1].Node.GetComponent<Button>()!.Click();
        // A quarter of a second is too long for a double tap, so the first tap removes the sword
        // and the second adds it again, alone.
        RunBoth(0.25);
        // ElementAt throws if there is no second button, so the true case also proves that the
        // forge button has appeared. Hitting it must not open another view over the list.
        Cells[1].Node.Shown<Button>().ElementAt(hitsForgeButton ? 1 : 0).Click();
        Assert.Same(DeleteListDialog.GetInstance(), PanelManager.GetInstance().FindTop());
        Assert.Single(DeleteListDialog.GetInstance().GetDeleteList());
    }

    /// <summary>The found piece takes the slot of the one that was tapped.</summary>
    [Fact]
    public void Second_of_two_quick_taps_never_selects_a_piece_found_between_them()
    {
        EnterWorld();
        // This test taps points on the screen, so open views and the guide are cleared away first
        // to keep them from getting in the way.
        PanelManager.GetInstance().CloseAllViews();
        NewbieGuideManager.GetInstance().Skip();
        RunOnServer(static session => session.Give(sword, 2));
        Click("背包");
        WaitFor(() => Cells.Count == 2);
        DeleteListDialog.GetInstance().AddItem(Cells[1].Item);
        RunBoth(1);
        // The point is kept because the slot stays in place while its content changes. Looking up
        // the sword again would follow it to its new cell.
        var slot = Cells[0].Node.GetComponent<Button>()!.TapPoint();
        Game.Tap(slot.X, slot.Y);
        Assert.Equal(2, DeleteListDialog.GetInstance().GetDeleteList().Count);
        RunOnServer(static session => session.Give(DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.name == "黑铁剑")));
        RunBoth(0.1);
        // The black iron sword is sorted ahead of the bronze ones and now fills the first cell.
        // This confirms that the second tap lands on another item than the first.
        Assert.NotEqual(sword.index.Value, Cells[0].Item.ItemIndex);
        Game.Tap(slot.X, slot.Y);
        // The count stays at two: the new sword isn't selected, and neither bronze sword is
        // dropped.
        Assert.Equal(2, DeleteListDialog.GetInstance().GetDeleteList().Count);
    }

    /// <summary>
    /// No time passes between the clicks, so they count as a quick double tap.
    /// </summary>
    static void DoubleTap(UiInventoryItem cell)
    {
        cell.Node.GetComponent<Button>()!.Click();
        cell.Node.GetComponent<Button>()!.Click();
    }

    /// <summary>
    /// Leaves out free slots, whose id is 0. The list is built anew on each access, so an index
    /// refers to the current order of the bag.
    /// </summary>
    List<UiInventoryItem> Cells => [.. Game.Scene.Shown<UiInventoryItem>().Where(static cell => cell.Item.Id > 0)];
}
