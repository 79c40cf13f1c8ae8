/*
 * Checks what the item dialogs tell the player: the reward range of a guild dungeon, the source of
 * a missing item and the buttons of an item on sale. The dialogs are shown without a server, a
 * frame is run, and the texts in the scene are compared.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.Items;

/// <summary>Tests the texts about where items come from, and the dialog of items on sale.</summary>
public sealed class SourceTests : HeadlessApp
{
    /// <summary>
    /// With 3.5 finds, chance 1 gives 3 to 4 drops and chance 0.5 gives 1.75, so 1 to 2. The sure
    /// item then ranges from 3 x 2 + 1 x 1 = 7 to 4 x 3 + 2 x 1 = 14.
    /// </summary>
    [Theory]
    [InlineData(1, "0-4", "2-4")]
    [InlineData(3.5f, "1-8", "7-14")]
    public void Guild_dungeon_list_shows_the_minimum_and_maximum_of_each_reward(float found, string rareNumber, string sureNumber)
    {
        ItemTemplate sure = Named("灯油"), rare = Named("宝珠");
        rare.rarity = Rarity.Epic;
        var level =
            new GuildDungeonLevelValue { mainRoom = new() { guildDungeonRoomMobDetails = [Mob(1, sure, 2, 1), Mob(0.5f, sure, 1, 0), Mob(0.5f, rare, 1, 3)] } };
        BoxInfoDialog.GetInstance().Show(new GuildDungeonTemplate { found = found, guildDungeonLevels = [new() { guildDungeonLevelValues = [level] }] });
        Frame();
        // A name within markup is the third part after splitting. Plain text isn't split and stays
        // whole.
        Assert.Equal(["宝珠", rareNumber, "灯油", sureNumber], Scene.Shown<UiBoxItemView>().SelectMany(static row => row.Node.Texts())
            .Select(static text => text.Split('>', '<') is [_, _, var name, ..] ? name : text));
    }

    [Theory]
    [InlineData("布匹", "材料:棉花 x4")]
    [InlineData("重铸石", "黑山地牢")]
    [InlineData("修复石", "希初村")]
    public void Missing_items_name_their_source(string name, string source) =>
        Assert.Contains(source, ItemSources.WhereToFind(DataTemplate.Shipped.itemTemplates.First(item => item.name == name)));

    [Theory]
    [InlineData(1, false, "下架")]
    [InlineData(1, true, "完成")]
    [InlineData(2, false, "购买")]
    [InlineData(2, true, null)]
    public void Exchange_item_offers_the_actions_for_its_seller_or_a_buyer(long seller, bool isSold, string? action)
    {
        // The player is role 1, so seller 1 is the player and seller 2 is someone else.
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = 1 }));
        ItemUtil.GetInstance().ShowExchangeItemData(new ExPutOnTheShelfData
        {
            ItemData = new ItemData { ItemIndex = 5, ItemType = 1, ItemParam = 5 }, Price = 1_000, RoleId = seller, IsSold = isSold
        });
        Frame();
        Assert.Equal(action is null ? [] : [action], Scene.Texts().Where(static text => text is "下架" or "完成" or "购买"));
        if (action != "购买")
            return;
        Scene.Click("购买");
        Frame();
        // Five pieces at 1,000 each cost 5,000.
        Assert.Contains(Scene.Texts(), static text => text.Contains("x5") && text.Contains("5,000"));
    }

    static ItemTemplate Named(string name) => new() { name = name, sprite = "gems", itemType = ItemType.Item };

    /// <summary>
    /// The number dropped ranges from number to number + extra.
    /// </summary>
    static GuildDungeonRoomMobDetail Mob(float chance, ItemTemplate item, int number, int extra) => new()
    {
        dropDetail = new() { dropInfoValues = [new()
        {
            dropValue = new FloatValue(chance), dropInfoWeightValues = [new() { itemTemplate = item, baseNum = number, extraNum = extra }]
        }] },
    };
}
