using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>
/// Lets the player choose from a list. The listener receives the index of the chosen row. Further parts of this class are in the folders Items and Market.
/// </summary>
public sealed partial class TextChooseDialog : BaseDialog<TextChooseDialog>
{
    const float MaxListHeight = 1400;

    RowList<Choice, UiTextChooseItem> rows = null!;

    List<Choice> choices = [];

    Action<int>? listener;

    public TextChooseDialog Create() => this;

    /// <summary>Sets the listener, which stays until another one is set.</summary>
    public TextChooseDialog SetListener(Action<int>? listener)
    {
        this.listener = listener;
        return this;
    }

    public TextChooseDialog AddItem(string itemString) => AddItems([itemString]);

    public TextChooseDialog AddItems(IEnumerable<string> itemStrings) => Fill(itemStrings.Select(static text => new Choice(text)));

    public TextChooseDialog AddItems(string[] itemStrings, Sprite[] sprites, Color color) =>
        Fill(itemStrings.Select((text, index) => new Choice(text, sprites[index], color)));

    /// <summary>Hides the dialog before it calls the listener, because the listener may open the next list.</summary>
    internal void Choose(Choice choice)
    {
        Hide();
        listener?.Invoke(choices.FindIndex(other => ReferenceEquals(other, choice)));
    }

    TextChooseDialog Fill(IEnumerable<Choice> newChoices)
    {
        choices = [.. newChoices];
        rows.Show(choices);
        return this;
    }

    protected override Node Build()
    {
        var list = Scroll(rows = Rows<Choice, UiTextChooseItem>(Column().Spacing(Theme.SmallGap)));
        list.Node.Rect!.MaxHeight = MaxListHeight;
        return Window("请选择", list).WithWidth(820);
    }
}
