using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>One row to choose.</summary>
public sealed class UiTextChooseItem : Component
{
    Image icon = null!;
    Label text = null!;
    StackLayout rbLabel = null!;
    Label txLabel = null!;
    int _index;
    Action<int>? action;

    public void SetData(int index, string content, Action<int> action) => SetData(index, null, Color.Clear, content, action);

    public void SetData(int index, Sprite? sprite, string content, Action<int> action) => SetData(index, sprite, Color.White, content, action);

    public void SetData(int index, Sprite? sprite, Color iconColor, string content, Action<int> action)
    {
        _index = index;
        this.action = action;
        icon.Sprite = sprite;
        icon.Color = iconColor;
        icon.Node.Active = sprite is not null;
        text.Text = Word(content);
        rbLabel.Node.Active = false;
    }

    /// <summary>A small mark at the end of the row.</summary>
    public void SetLabel(Color labelColor, Color textColor, string textString)
    {
        rbLabel.On(new PanelStyle { Fill = labelColor, Radius = 999 }).Node.Active = true;
        txLabel.Color = textColor;
        txLabel.Text = textString;
    }

    protected override Node Build() => Button(
        Row(
            icon = Icon("", 56),
            text = Text("", 30).OneLine().GrowX(),
            rbLabel = Row(txLabel = Text("", 24).Bold()).Padding(new Insets(16, 0)).Height(40)).Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize),
        () => action?.Invoke(_index));
}
