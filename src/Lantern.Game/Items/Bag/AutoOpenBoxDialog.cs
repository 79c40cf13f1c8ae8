using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Items;

/// <summary>
/// Uses items of one kind one after the other. Ends when none is left, the role can't pay for the next use, the server refuses, or the player stops it.
/// </summary>
public sealed class AutoOpenBoxDialog : BaseDialog<AutoOpenBoxDialog>
{
    const float SecondsBetweenUses = 0.5f;

    /// <summary>
    /// The dialog closes after this many uses in a row that haven't changed the number of items, because the server refuses them, for example when the bag is
    /// full. After fewer, the server may just be slow.
    /// </summary>
    const int MaxIneffectiveUses = 10;

    float secondsSinceUse;
    int previousNumberLeft;
    int ineffectiveUses;
    ItemTemplate itemTemplate = new();
    ItemSlot slot = null!;
    Label txNumber = null!;

    public void AutoUse(int itemIndex)
    {
        if (ScriptObjectManager.GetInstance().GetItemTemplate(itemIndex) is not { } template)
            return;
        itemTemplate = template;
        slot.ShowIcon(template);
        (secondsSinceUse, previousNumberLeft, ineffectiveUses) = (SecondsBetweenUses, -1, 0);
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
        Show();
    }

    public void Stop() => Hide();

    public override void Back() => Stop();

    protected override void OnHide() => GameManager.GetInstance().RemoveFixedStepEvent(OnFixedStep);

    /// <summary>Uses the next item after a pause, and shows how many will be left.</summary>
    void OnFixedStep()
    {
        secondsSinceUse += App.Clock.FixedDelta;
        if (secondsSinceUse <= SecondsBetweenUses)
            return;
        secondsSinceUse = 0;
        var inventory = RoleInventoryManager.GetInstance();
        var stacks = inventory.GetRoleInventorySuppliesData().Where(item => item.ItemIndex == itemTemplate.index.Value).ToList();
        var numberLeft = stacks.Sum(static stack => stack.ItemParam) - 1;
        ineffectiveUses = numberLeft == previousNumberLeft ? ineffectiveUses + 1 : 0;
        previousNumberLeft = numberLeft;
        if (numberLeft < 0 || ineffectiveUses == MaxIneffectiveUses)
        {
            Stop();
            return;
        }
        txNumber.Text = $"x{numberLeft}";
        ObtainDialog.GetInstance().MarkNextAsFromPlayer();
        Request(Messages.ItemUse, stacks[0].Id);
        AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
        if (numberLeft == 0 || itemTemplate.suppliesDetail.requireCostItems.Exists(cost => inventory.GetTargetItemNum(cost.key, true) < cost.value.Value))
            Stop();
    }

    protected override Node Build() => Window("连续使用",
        Row(slot = ItemSlot(160), (txNumber = Text("", 44)).Bold()).Aligned(Align.Center, Align.Center),
        Row(PrimaryButton("停止", Stop))).WithWidth(560).WithoutCloseButton();
}
