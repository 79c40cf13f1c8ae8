using Lantern.Game.Foundation.Audio;
using Proto;

namespace Lantern.Game.Items;

/// <summary>Shows what the player gets for dismantling an item, and asks for confirmation.</summary>
public sealed class SellConfirmDialog : BaseDialog<SellConfirmDialog>
{
    EncryptionItemData localItemData = new();
    Label txTitle = null!;
    Label txWarning = null!;
    RowList<Gain, GainRow> rewards = null!;

    public void Show(EncryptionItemData item)
    {
        localItemData = item;
        Show(() => Fill(item));
    }

    void Fill(EncryptionItemData item)
    {
        var number = RoleInventoryManager.NumberOf(item);
        txTitle.Text = $"{ItemUtil.GetInstance().FindTemplate(item)?.GetRarityName()}{(number > 1 ? $" x{number:N0}" : "")}";
        List<Gain> gains = [.. ItemUtil.GetInstance().GetSellRewards(item).Select(static reward => Gain.Of(reward.Item, reward.Number, reward.IsBound))];
        rewards.Show(gains);
        txWarning.Text = Word(gains.Count == 0 ? "什么也没有。" : "这件装备强化或附魔过,拆解后无法找回。");
        txWarning.Node.Active = gains.Count == 0 || DeleteListDialog.IsForgedOrEnchanted(item);
    }

    void Dismantle()
    {
        Request(Messages.ItemRemoval, new Int64Array2Data { Values = { localItemData.Id, localItemData.ItemType } });
        Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
    }

    protected override Node Build() => Window("",
        Column(Heading("拆解后获得"), Scroll(rewards = Rows<Gain, GainRow>(Column()))).GrowY(),
        txWarning = Text(color: Theme.Cinnabar).Centered(),
        Row(Button("取消", Hide), PrimaryButton("拆解", Dismantle))).WithWidth(760).With(out txTitle, out _);
}
