using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.Items;

/// <summary>What sources can give, and what lies on sale.</summary>
public sealed class SourceTests : HeadlessApp
{
    [Fact]
    public void Of_a_guild_dungeon_the_list_says_what_is_sure_and_the_most_that_there_can_be()
    {
        ItemTemplate sure = Named("灯油"), rare = Named("宝珠");
        rare.rarity = Rarity.Epic;
        var level =
            new GuildDungeonLevelValue { mainRoom = new() { guildDungeonRoomMobDetails = [Mob(1, sure, 2, 1), Mob(0.5f, sure, 1, 0), Mob(0.5f, rare, 1, 3)] } };
        BoxInfoDialog.GetInstance().Show(new GuildDungeonTemplate { guildDungeonLevels = [new() { guildDungeonLevelValues = [level] }] });
        Frame();
        Assert.Equal(["宝珠", "0-4", "灯油", "2-4"], Scene.Shown<UiBoxItemView>().SelectMany(static row => row.Node.Texts())
            .Select(static text => text.Split('>', '<') is [_, _, var name, ..] ? name : text));
    }

    [Theory]
    [InlineData("布匹", "材料:棉花 x4")]
    [InlineData("重铸石", "黑山地牢")]
    [InlineData("修复石", "希初村")]
    public void Whoever_lacks_something_reads_where_it_comes_from(string name, string source) =>
        Assert.Contains(source, ItemSources.WhereToFind(DataTemplate.Shipped.itemTemplates.First(item => item.name == name)));

    [Theory]
    [InlineData(1, false, "下架")]
    [InlineData(1, true, "完成")]
    [InlineData(2, false, "购买")]
    [InlineData(2, true, null)]
    public void Sellers_take_back_or_collect_and_others_buy(long seller, bool isSold, string? action)
    {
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
        Assert.Contains(Scene.Texts(), static text => text.Contains("x5") && text.Contains("5,000"));
    }

    static ItemTemplate Named(string name) => new() { name = name, sprite = "gems", itemType = ItemType.Item };

    static GuildDungeonRoomMobDetail Mob(float chance, ItemTemplate item, int number, int more) => new()
    {
        dropDetail = new() { dropInfoValues = [new()
        {
            dropValue = new FloatValue(chance), dropInfoWeightValues = [new() { itemTemplate = item, baseNum = number, extraNum = more }]
        }] },
    };
}
