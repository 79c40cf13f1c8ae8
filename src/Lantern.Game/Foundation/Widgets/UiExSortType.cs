/*
 * Shows an icon and a title in a clickable row that reports its index.
 */
using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Widgets;

/// <summary>One sort order in the list of a <see cref="UiSortButton"/>.</summary>
public sealed class UiExSortType : Component
{
    Image icon = null!;
    Label txTitle = null!;
    int index;
    Action<int>? action;

    public void SetData(Sprite sprite, string titleString, int value, Action<int> action)
    {
        icon.Sprite = sprite;
        txTitle.Text = Word(titleString);
        index = value;
        this.action = action;
    }

    /// <summary>
    /// The fields are read at click time, so a row filled again by SetData reports its new index.
    /// </summary>
    protected override Node Build() => Button(
        Row(icon = Icon("", 44), txTitle = Text().OneLine().GrowX()).Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize),
        () => action?.Invoke(index));
}
