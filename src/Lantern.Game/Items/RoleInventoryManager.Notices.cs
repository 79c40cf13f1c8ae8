using Lantern.Game.RoleModel;

namespace Lantern.Game.Items;

/// <summary>Tells the player of what comes and goes. All changes of one item within a third of a second are one line.</summary>
public sealed partial class RoleInventoryManager
{
    const int Window = 333;

    readonly List<ItemChangedInfo> _itemChangedInfos = [];

    static void TellMoney(ObtainType type, long change)
    {
        if (change == 0)
            return;
        var (_, color, name) = TextIcons.Of(type);
        ObtainDialog.GetInstance().Create($"<color=#{color.ToHex()}>{Word(name)} {Signed(change)}</color>", null, type);
    }

    void AddItemChanged(EncryptionItemData item, int modifyValue)
    {
        if (ScriptObjectManager.GetInstance().dataTemplate.FindItem(item.ItemIndex, item.ItemType) is not { } template)
            return;
        if (_itemChangedInfos.Find(info => info.itemTemplate == template) is { } waiting)
            waiting.modifyValue += modifyValue;
        else
            _itemChangedInfos.Add(new(template, TimeUtils.GetInstance().TrickTime() + Window) { modifyValue = modifyValue });
    }

    void ShowChanges()
    {
        for (var i = _itemChangedInfos.Count - 1; i >= 0; i--)
        {
            var info = _itemChangedInfos[i];
            if (info.showTime >= TimeUtils.GetInstance().TrickTime())
                continue;
            _itemChangedInfos.RemoveAt(i);
            ObtainDialog.GetInstance().Create(
                $"{info.itemTemplate.GetRarityName()} {Signed(info.modifyValue)}", Icons.Get(info.itemTemplate.sprite), ObtainType.None);
        }
    }

    static string Signed(long change) => change > 0 ? $"+{change:N0}" : $"{change:N0}";

    sealed record ItemChangedInfo(ItemTemplate itemTemplate, long showTime)
    {
        public int modifyValue;
    }
}
