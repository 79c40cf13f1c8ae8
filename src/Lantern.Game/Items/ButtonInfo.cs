using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Items;

/// <summary>An action for an item. If it isn't possible now, <paramref name="Refusal"/> says why: the button is dimmed, and a tap shows this text.</summary>
public sealed record ButtonInfo(string Name, Action Do, string? Refusal = null)
{
    /// <summary>Step of the guide for new players that the action completes, as a value of <c>GuideEvent</c>; 0 = none.</summary>
    public int GuideGoal { get; init; }

    /// <summary>Colour of the caption. The main action ignores it, because its button is gold.</summary>
    public Color Color { get; init; } = Theme.Paper;

    public void Press()
    {
        AudioManager.GetInstance().PlayOnce(SoundNumber.Press);
        Do();
    }

    public void ShowRefusal()
    {
        if (Refusal is { } refusal)
            Toast(refusal);
    }
}

/// <summary>Buttons for the actions of an item: the main action in gold, the other actions below it.</summary>
sealed class ActionButtons : Component
{
    Button btMain = null!;
    Label txMain = null!;
    ButtonInfo? main;
    RowList<ButtonInfo, ActionButton> otherButtons = null!;

    /// <summary>Shows the actions. The first one is the main action, unless <paramref name="hasMain"/> is false.</summary>
    public void Show(IEnumerable<ButtonInfo> actions, bool hasMain = true)
    {
        var all = actions.ToList();
        main = hasMain ? all.FirstOrDefault() : null;
        btMain.Node.Active = main is not null;
        btMain.Interactable = main is { Refusal: null };
        SetCaption(btMain, txMain, main?.Name ?? "");
        var rest = all.Skip(main is null ? 0 : 1).ToList();
        otherButtons.Show(rest);
        otherButtons.Node.Active = rest.Count > 0;
        Node.Active = all.Count > 0;
    }

    /// <summary>Sets the caption. If it changes, the second of two quick taps is ignored, because the button now does something else.</summary>
    internal static void SetCaption(Button button, Label caption, string name)
    {
        if (caption.Text == Word(name))
            return;
        caption.Text = Word(name);
        button.IgnoreSecondTap();
    }

    protected override Node Build() => Column(
        btMain = PrimaryButton(txMain = Text(), () => main?.Press()).WhenDisabled(() => main?.ShowRefusal()).Guides(() => main?.GuideGoal ?? 0, 3),
        otherButtons = Rows<ButtonInfo, ActionButton>(ButtonGrid(3, Theme.TouchSize))).Spacing(12);
}

sealed class ActionButton : ListRow<ButtonInfo>
{
    Label txName = null!;
    Button button = null!;

    protected override void Show(ButtonInfo action)
    {
        ActionButtons.SetCaption(button, txName, action.Name);
        txName.Color = action.Color;
        button.Interactable = action.Refusal is null;
    }

    protected override Node Build() => button = Button(txName = Text(), () => Item.Press()).WhenDisabled(() => Item.ShowRefusal())
        .Guides(() => Item.GuideGoal, 3);
}
