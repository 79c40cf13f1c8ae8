using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Lets the player choose one of a list. The listener gets the place of the chosen row. Lists of items are in the rooms of items and of the market.</summary>
public sealed partial class TextChooseDialog : BaseDialog<TextChooseDialog>
{
    readonly Template<UiTextChooseItem> rowTemplate = new();

    /// <summary>Another list each time it is filled.</summary>
    List<UiTextChooseItem> rows = [];

    StackLayout listContent = null!;
    Action<int>? listener;

    public TextChooseDialog Create() => this;

    /// <summary>Stays until another one takes its place.</summary>
    public TextChooseDialog SetListener(Action<int>? listener)
    {
        this.listener = listener;
        return this;
    }

    public TextChooseDialog AddItem(string itemString) => AddItems([itemString]);

    public TextChooseDialog AddItems(IEnumerable<string> itemStrings) =>
        Fill(itemStrings, (row, index, text) => row.SetData(index, text, Choose));

    public TextChooseDialog AddItems(string[] itemStrings, Sprite[] sprites, Color color) =>
        Fill(itemStrings, (row, index, text) => row.SetData(index, sprites[index], color, text, Choose));

    TextChooseDialog Fill<T>(IEnumerable<T> items, Action<UiTextChooseItem, int, T> show)
    {
        UiItemCacheUtils.GetInstance().RecycleAll(rowTemplate);
        rows = [];
        foreach (var item in items)
        {
            rows.Add(UiItemCacheUtils.GetInstance().GetView(rowTemplate, listContent));
            show(rows[^1], rows.Count - 1, item);
        }
        return this;
    }

    /// <summary>The listener may open the next list.</summary>
    void Choose(int index)
    {
        Hide();
        listener?.Invoke(index);
    }

    protected override Node Build() => Window("请选择", Scroll(listContent = Column().Spacing(Theme.SmallGap))).Sized(820);
}
