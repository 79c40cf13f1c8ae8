/*
 * Runs the client against a local test server and checks what it sends without being asked and how
 * it uses the reply about items on sale. ConnectAndWait comes first in each test, since requests
 * need a connection that is up. Run advances the game's time for the intervals, and WaitFor then
 * gives the network real time to deliver.
 */
using Lantern.Game.Net;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.Net;

/// <summary>Tests the requests that the client sends by itself: at regular intervals, and when it lists items to choose from.</summary>
public sealed class RegularRequestTests : NetTest
{
    [Fact]
    public void Heartbeat_is_sent_only_after_it_has_been_started()
    {
        using var server = ConnectAndWait();
        // Called only for its effect: the instance must exist for requests to be sent.
        RegularRequests.GetInstance();
        // Six seconds are longer than the 5.1 that suffice after the start, so the silence isn't
        // due to too short a wait.
        Run(6);
        Assert.False(server.HasReceived);
        GameManager.GetInstance().StartHeartBeat();
        Run(5.1);
        WaitFor(() => server.HasReceived);
        var heartbeat = server.Receive();
        Assert.Equal(Messages.HeartBeat.Code, heartbeat.DataType);
        Assert.Equal([1], Int32Array2Data.Parser.ParseFrom(heartbeat.Data).Values);
    }

    [Fact]
    public void News_are_requested_while_a_role_is_in_the_game()
    {
        using var server = ConnectAndWait();
        RegularRequests.GetInstance();
        GameManager.GetInstance().syncStatus = true;
        Run(1.1);
        MessageKind[] expected = [Messages.NewMails, Messages.GuildDungeonTime, Messages.NewAuctions, Messages.AnotherWorldChallenges];
        // Each check takes the next message from the server, so the order of the array matters
        // too.
        Assert.All(expected, news => Assert.Equal(news.Code, server.Receive().DataType));
    }

    [Fact]
    public void A_list_of_items_shows_how_many_are_on_sale()
    {
        using var server = ConnectAndWait();
        var dialog = TextChooseDialog.GetInstance();
        var chosen = -1;
        // The first two share index 5 and differ only in type, so an answer matched by index alone
        // would mix up their numbers.
        ItemTemplate[] items =
        [
            new() { name = "iron", sprite = "gold-bar", index = 5, itemType = ItemType.Item },
            new EquipmentTemplate { name = "sword", sprite = "broadsword", index = 5, level = 9 },
            new() { name = "scale", sprite = "gold-bar", index = 6, itemType = ItemType.Item },
        ];
        dialog.Create().AddItems(items).SetListener(index => chosen = index).Show();
        WaitFor(() => server.HasReceived);
        var question = ProductNumbers.Parser.ParseFrom(server.Receive().Data);
        Assert.Equal([(5, 1), (5, 0), (6, 1)], question.ProductNumberValues.Select(value => (value.ItemIndex, value.ItemType)));

        // The answer has another order, lacks one item and contains an unknown one. An answer to an older request follows it.
        var answer = new ProductNumbers { Version = question.Version };
        answer.ProductNumberValues.Add(new ProductNumberValue { ItemIndex = 99, ItemType = 1, Number = 1 });
        answer.ProductNumberValues.Add(new ProductNumberValue { ItemIndex = 5, ItemType = 0, Number = 40, MinPriceIndex = -2 });
        answer.ProductNumberValues.Add(new ProductNumberValue { ItemIndex = 5, ItemType = 1, Number = 7 });
        // A deep copy, so the 1000 for iron doesn't get into the valid answer.
        var older = new ProductNumbers(answer) { Version = 1 };
        older.ProductNumberValues[2].Number = 1000;
        server.Send(TestServer.Message(Messages.ProductNumbers, answer), TestServer.Message(Messages.ProductNumbers, older));
        WaitFor(() => dialog.Node.Texts().Any(text => text.Contains("(40)")));
        // Leaves time for the older answer to be processed, which would turn iron(7) into
        // iron(1000).
        Run(0.1);
        // The scale has no number because the answer lacks it, and the unknown item 99 adds no
        // row.
        Assert.Equal(["iron(7)", "Lv.9 sword(40)", "-10%", "scale"], dialog.Node.Texts().Skip(1).Select(WithoutTags));

        // The discount belongs to the sword's row, so clicking it chooses index 1.
        dialog.Node.Click("-10%");
        Assert.Equal(1, chosen);
        // The new list has none of the items in this answer, so no number may appear.
        dialog.AddItem("only").RefreshItems(answer);
        dialog.Show();
        Assert.Equal(["only"], dialog.Node.Texts().Skip(1));
    }

    TestServer ConnectAndWait()
    {
        var isUp = false;
        // Registered before connecting, so that the signal can't be missed. The caller disposes of
        // the returned server.
        Tcp.AddOnInitListener(() => isUp = true);
        var server = Connect(new TestServer());
        WaitFor(() => isUp);
        return server;
    }

    /// <summary>
    /// Removes the outermost pair of tags by cutting after the first closing bracket and before the
    /// last opening one. Text without a closing bracket stays as it is.
    /// </summary>
    static string WithoutTags(string text) => text.Contains('>') ? text[(text.IndexOf('>') + 1)..text.LastIndexOf('<')] : text;
}
