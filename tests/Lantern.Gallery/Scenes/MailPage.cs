namespace Lantern.Gallery.Scenes;

/// <summary>A view that fills the screen, with a list and what can be done with all of it.</summary>
public sealed class MailPage : GalleryScene
{
    public override void Build(Node canvas) => canvas.Add(Page("邮件",
        Row(Amount("emerald", Text("128,450"), Theme.Jade).GrowX(), Amount("minerals", Text("1,260"), Theme.Gem).GrowX()),
        Scroll(Column([.. Enumerable.Range(1, 5).Select(Mail)])),
        Row(Button("一键领取"), Button("删除已读"))));

    static Node Mail(int number)
    {
        var slot = ItemSlot(104);
        slot.Sprite = Icons.Get("envelope");
        slot.Color = number < 3 ? Theme.Gold : Theme.MutedPaper;
        return Button(Row(slot,
            Column(Text(number < 3 ? "离线收益" : "签到奖励", 30).Bold(), Muted("", 24).Say($"{Word("系统")} · 2026-03-01")).Spacing(4).GrowX(),
            Icon("chevron-right", 28, Theme.MutedPaper)).Padding(16));
    }
}
