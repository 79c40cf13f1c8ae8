/*
 * Checks small dialogs for choosing, gains, costs and sorting, by clicking on their texts and
 * reading which texts are shown. Each test gets its own HeadlessApp, and the dialogs' singletons
 * are fetched only once it exists. The listeners add to local lists, so that both the order and
 * the number of their calls can be compared.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Items;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;

namespace Lantern.Tests.Foundation;

public class ChooserTests : IDisposable
{
    readonly HeadlessApp game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Choice_listener_gets_the_index_and_can_open_the_next_list()
    {
        var dialog = TextChooseDialog.GetInstance();
        var chosen = new List<int>();
        // The listener opens the dialog again from within its own call. The dialog must therefore
        // close before it calls the listener, or it would hide the new list.
        dialog.Create().AddItems(["a", "b", "c"]).SetListener(index =>
        {
            chosen.Add(index);
            dialog.Create().AddItem("next").SetListener(chosen.Add).Show();
        }).Show();
        game.Scene.Click("b");
        Assert.Equal(["请选择", "next"], dialog.Node.Texts());
        game.Scene.Click("next");
        // "b" has index 1 in the first list. "next" has index 0, since Create starts an empty list
        // and doesn't add to the old one.
        Assert.Equal([1, 0], chosen);
        Assert.False(dialog.IsShown);
    }

    [Fact]
    public void Gain_notices_expire_one_by_one_and_let_taps_through()
    {
        var dialog = ObtainDialog.GetInstance();
        dialog.Create("first", null, ObtainType.Exp);
        // An empty text yields no notice.
        dialog.Create("", null, ObtainType.Exp);
        game.Run(0.2);
        dialog.Create("second", null, ObtainType.None);
        // Now 1.6 s after "first" and 1.4 s after "second". Each notice has its own time, so only
        // the older one is gone.
        game.Run(1.4);
        Assert.Equal(["second"], dialog.Node.Texts());
        dialog.Create("third", null, ObtainType.Gem);
        Assert.Equal(["second", "third"], dialog.Node.Texts());
        // Controls behind the notices can be tapped.
        Assert.DoesNotContain(dialog.Node.Shown<Panel>(), static panel => panel.CatchesPointer);
        game.Run(1.6);
        Assert.Empty(dialog.Node.Texts());
    }

    [Fact]
    public void Gains_are_added_up_but_prices_are_shown_as_they_are()
    {
        foreach (var change in new[] { 100, -30, 5 })
            ObtainDialog.GetInstance().Create(ObtainType.SpriteStone, change);
        // The gains 100 and 5 join into one notice, while the price of 30 keeps its own and isn't
        // subtracted.
        Assert.Equal(["+105", "-30"], ObtainDialog.GetInstance().Node.Texts().Order());
    }

    [Fact]
    public void Cost_dialog_lists_the_costs_and_reports_the_answer()
    {
        var dialog = CostDialog.GetInstance();
        var answers = new List<bool>();
        CostInfo[] costs = [new(new ItemTemplate { name = "iron", sprite = "gold-bar" }, 12), new(new ItemTemplate { name = "scale", sprite = "gold-bar" }, 3)];
        dialog.Show(costs, answers.Add);
        Assert.Equal(["iron x12", "scale x3"], dialog.Node.Texts().Where(text => text.Contains(" x")).Select(WithoutTags));
        game.Scene.Click("确定");
        // Confirming reports true but leaves the dialog open; cancelling reports false and closes
        // it.
        Assert.True(dialog.IsShown);
        game.Scene.Click("取消");
        Assert.False(dialog.IsShown);
        Assert.Equal([true, false], answers);
        // Showing again replaces the old costs, and a missing listener is allowed.
        dialog.Show(costs[1..], null);
        Assert.Equal(["scale x3"], dialog.Node.Texts().Where(text => text.Contains(" x")).Select(WithoutTags));
    }

    [Fact]
    public void Sort_button_reports_and_shows_the_chosen_order()
    {
        var sort = game.Scene.Add<UiSortButton>();
        var chosen = new List<(int, int)>();
        sort.AddOnActionListener((page, order) => chosen.Add((page, order)));
        sort.sortItems = [Options("all"), Options("new", "old", "dear")];
        sort.SetPageItemType(1);
        Assert.Equal(["new"], sort.Node.Texts());
        sort.GetComponent<Button>()!.Click();
        game.Scene.Click("dear");
        // Page 1 and the third option, both counted from 0.
        Assert.Equal([(1, 2)], chosen);
        Assert.Equal(["dear"], game.Scene.Texts());
        sort.GetComponent<Button>()!.Click();
        // Changing the page while the list is open closes the list and shows the new page's first
        // option.
        sort.SetPageItemType(0);
        Assert.Equal(["all"], game.Scene.Texts());
    }

    [Fact]
    public void Sort_options_follow_a_change_of_language()
    {
        // The panel is opened in one language and used in another, so options whose texts were
        // fixed at opening would fail.
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        Open<CraftPanel>();
        LanguageManager.GetInstance().SetLanguageType(LanguageType.CN);
        game.Scene.Click("全部");
        Assert.Contains("帽子", game.Scene.Texts());
    }

    static SortItem Options(params string[] titles) => new() { titleStrings = [.. titles], sprites = [.. titles.Select(_ => Icons.Get("knapsack"))] };

    /// <summary>
    /// Cuts from behind the first &gt; to the last &lt;, so "&lt;b&gt;iron x12&lt;/b&gt;" becomes
    /// "iron x12". A text without tags would throw, as the end would be -1.
    /// </summary>
    static string WithoutTags(string text) => text[(text.IndexOf('>') + 1)..text.LastIndexOf('<')];
}
