/*
 * Shows one entry of the choice dialog as a button: Show copies the entry into the controls that
 * Build created, and a press passes it back to the dialog.
 */
using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>An entry of a <see cref="TextChooseDialog"/>, with an optional tag at the end of its row.</summary>
sealed record Choice(string Text, Sprite? Sprite = null, Color Color = default, string Tag = "");

sealed class UiTextChooseItem : ListRow<Choice>
{
    static readonly Color tagColor = Color.FromHsv(140 / 360f, 0.8f, 0.7f);

    Image icon = null!;
    Label text = null!;
    StackLayout tagBackground = null!;
    Label txTag = null!;

    protected override void Show(Choice choice)
    {
        icon.Sprite = choice.Sprite;
        icon.Color = choice.Color;
        icon.Node.Active = choice.Sprite is not null;
        text.Text = Word(choice.Text);
        txTag.Text = choice.Tag;
        // Set both ways, because a reused row may still have the tag state of its previous entry.
        tagBackground.Node.Active = choice.Tag != "";
    }

    /// <summary>
    /// The handler reads Item at the press, so a reused row passes its current entry. Choose looks
    /// that object up by reference, so entries with equal texts keep their own indices.
    /// </summary>
    protected override Node Build() => Button(
        Row(
            icon = Icon("", 56),
            text = Text("", 30).OneLine().GrowX(),
            tagBackground = Row(txTag = Text("", 24, tagColor).Bold().Outlined(3)).Padding(new Insets(16, 0)).Height(40)
                .Background(new PanelStyle { Fill = tagColor.WithAlpha(0.5f), Radius = 999 }))
            .Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize),
        () => View<TextChooseDialog>().Choose(Item));
}
