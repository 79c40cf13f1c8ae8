using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Hud;
using Proto;

namespace Lantern.Gallery.Scenes.Hud;

/// <summary>The daily gifts. The twelfth can be claimed.</summary>
public sealed class CheckIn : GameScene
{
    protected override void Open()
    {
        Open<DailyLoginBonusDialog>();
        Receive(Messages.DailyBonus, new DailyLoginBonusData
        {
            DailyLoginBonusValues = { Shipped.Data.signInTemplates.First().days.Select(static (day, index) => new DailyLoginBonusValue
            {
                ItemIndex = day.key.index.Value, ItemType = (int)day.key.itemType, ItemNumber = day.value.Value,
                Status = index < 11 ? 2 : index == 11 ? 1 : 0,
            }) },
        });
    }
}

public sealed class GiftCode : GameScene
{
    protected override void Open() => Open<UseCdKeyDialog>();
}

/// <summary>An announcement. It keeps the language in which the server has sent it.</summary>
public sealed class News : GameScene
{
    public override bool FollowsLanguage => false;

    protected override void Open()
    {
        var news = Shipped.Data.announcementTemplates.Last();
        View<AnnouncementDialog>().Show(Game.Look.Blocks.Word(news.title), Game.Look.Blocks.Word(news.text));
    }
}

/// <summary>The events of the server. The forging event is running.</summary>
public sealed class Events : GameScene
{
    protected override void Open()
    {
        Receive(Messages.ServerEvents, new IntArrayData { Int32Values = { 1 }, Int64Values = { 1 } });
        View<BuffListDialog>().Show(BuffShowType.ALl);
    }
}
