namespace Lantern.Game.Items;

public readonly record struct CostInfo(ItemTemplate ItemTemplate, int itemNumber);

/// <summary>Shows what something costs, and asks whether to go on.</summary>
public sealed class CostDialog : BaseDialog<CostDialog>
{
    readonly ViewTemplate<UiCostItem> rowTemplate = new();
    StackLayout content = null!;
    Button btClose = null!;
    Action<bool>? callback;

    /// <summary>Opens the dialog. The callback gets whether the player has agreed. If so, the callback has to close the dialog.</summary>
    public void Show(IEnumerable<CostInfo> costInfos, Action<bool>? callback)
    {
        this.callback = callback;
        List<CostInfo> costs = [.. costInfos];
        Show(() => Fill(costs));
    }

    void Fill(List<CostInfo> costs)
    {
        UiItemCacheUtils.GetInstance().RecycleAll(rowTemplate);
        foreach (var cost in costs)
            UiItemCacheUtils.GetInstance().GetView(rowTemplate, content).SetData(cost.ItemTemplate, cost.itemNumber);
    }

    protected override void SetUp()
    {
        btClose.RemoveAllListeners();
        btClose.AddListener(Cancel);
    }

    void Cancel()
    {
        Hide();
        callback?.Invoke(false);
    }

    protected override Node Build() => Window("消耗",
        Scroll(content = Column()),
        Row(Button("取消", Cancel), PrimaryButton("确定", () => callback?.Invoke(true))))
        .WithWidth(820).With(out _, out btClose);
}
