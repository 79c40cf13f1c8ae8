/*
 * Shows what an opened item contained and offers to open another of the same kind. Show stores the
 * data and opens the dialog, and Refresh fills in the title, icon and gains. ShowNext also runs
 * whenever the supplies in the bag change, so the number on the button stays current while the
 * dialog is open.
 */
using Proto;

namespace Lantern.Game.Items;

/// <summary>What was in something that the player has opened, with the next one of its kind at hand.</summary>
public sealed class UnpackedDialog : BaseDialog<UnpackedDialog>
{
    UnpackedData unpacked = new();
    WindowFrame window = null!;
    Image icon = null!;
    Sparks sparks = null!;
    RowList<Gain, GainRow> gains = null!;
    Button btNext = null!;
    Label txNext = null!;

    /// <summary>
    /// Null if the index belongs to no item. Refresh then uses the title for a gift code and a
    /// plain chest icon.
    /// </summary>
    ItemTemplate? Box => ScriptObjectManager.GetInstance().GetItemTemplate(unpacked.ItemIndex);

    List<EncryptionItemData> Others =>
        [.. RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData().Where(item => item.ItemIndex == unpacked.ItemIndex)];

    public void Show(UnpackedData unpacked)
    {
        this.unpacked = unpacked;
        Show();
    }

    protected override void SetUp() => RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData().Bind(this, _ => ShowNext());

    protected override void OnShow() => sparks.Burst(Theme.Gold);

    protected override void Refresh()
    {
        window.Title.Text = Box?.GetName() ?? Word("礼包码");
        icon.Sprite = Icons.Get(Box?.sprite ?? "open-treasure-chest");
        gains.Show(unpacked.RewardItemValues.Select(static item => Gain.Of(item.ItemIndex, item.ItemType, item.ItemNum, item.IsBound)).BestFirst());
        ShowNext();
    }

    void ShowNext()
    {
        // ItemParam is the number of items in a stack here: stacks of 3 and 4 give 7.
        var left = Others.Sum(static stack => stack.ItemParam);
        btNext.Node.Active = left > 0;
        txNext.Text = Word($"再开一个({left:N0})");
    }

    /// <summary>What was in this one wants to be read first.</summary>
    void OpenNext()
    {
        btNext.Rest();
        // Looks the stacks up again and uses the first. Without a template or a stack left,
        // nothing happens.
        if (Box is { } box && Others is [var next, ..])
            CarriedItem.Use(next, box);
    }

    protected override Node Build() => window = Window("",
        Row(Layer((icon = Icon("", 140)).Pin(0.5f, 0.5f), sparks = Layer().Stretch().Node.AddComponent<Sparks>()).Size(160, 160))
            .Aligned(Align.Center, Align.Center),
        Scroll(gains = Rows<Gain, GainRow>(Column())),
        Row(Button("确定", Hide), btNext = PrimaryButton(txNext = Text(), OpenNext)));
}
