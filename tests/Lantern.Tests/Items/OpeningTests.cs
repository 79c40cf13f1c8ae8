/*
 * Plays the opening of two crates with an account: the session gives them, the client opens them
 * by taps, and the contents read from the dialog are compared with what the session counts
 * afterwards.
 */
using Lantern.Game.Items;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;

namespace Lantern.Tests.Items;

public sealed class OpeningTests : AccountTest
{
    static readonly ItemTemplate crate = Named("木箱");

    [Fact]
    public void Whoever_opens_a_crate_reads_what_was_in_it_and_has_the_next_one_at_hand()
    {
        EnterWorld();
        Act(static session => session.Give(crate, 2));
        WaitFor(static () => Crates is [{ ItemParam: 2 }]);
        ItemUtil.GetInstance().ShowItemData(Crates[0]);
        Click("打开");
        See("再开一个(1)");
        // Has to be read before the next tap, which replaces the content of the dialog.
        var found = Found();
        Click("再开一个");
        WaitFor(static () => Crates is []);
        // The button disappears with the last crate, which tells that the dialog shows the second
        // content.
        WaitFor(() => !Texts.Any(static text => text.StartsWith("再开一个")));
        found.AddRange(Found());
        // Both crates may hold the same item, so the numbers are summed by name first.
        Act(session => Assert.All(found.GroupBy(static find => find.Name),
            finds => Assert.Equal(finds.Sum(static find => find.Number), session.Count(Named(finds.Key)))));
    }

    static List<EncryptionItemData> Crates =>
        [.. RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData().Where(static item => item.ItemIndex == crate.index.Value)];

    static List<(string Name, int Number)> Found()
    {
        var lines = View<UnpackedDialog>().Node.Shown<GainRow>().SelectMany(static row => row.Node.Texts()).ToList();
        Assert.NotEmpty(lines);
        // A line reads like "name x3"; any other form gives a null name and 0.
        return lines.ConvertAll(static line => line.Split(" x") is [var name, var number] ? (name, int.Parse(number)) : default);
    }

    static ItemTemplate Named(string name) => DataTemplate.Shipped.itemTemplates.First(item => item.name == name);
}
