using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Items;

/// <summary>Something that can be done with a thing where it lies; what can't be done just now is there in half light, and says why.</summary>
public sealed record ButtonInfo(string Name, Action Do, string? Limit = null)
{
    /// <summary>What a new player is led to by it.</summary>
    public int Goal { get; init; }

    public void Press()
    {
        AudioManager.GetInstance().PlayOnce(SoundNumber.Press);
        Do();
    }

    public void Explain()
    {
        if (Limit is { } limit)
            Toast(limit);
    }
}

/// <summary>All that can be done with a thing: the main action in gold, the others below it.</summary>
sealed class ActionButtons : Component
{
    Button btMain = null!;
    Label txMain = null!;
    ButtonInfo? main;
    RowList<ButtonInfo, ActionButton> others = null!;

    /// <summary>The main one comes first, where there is one.</summary>
    public void Show(IEnumerable<ButtonInfo> actions, bool hasMain = true)
    {
        var all = actions.ToList();
        main = hasMain ? all.FirstOrDefault() : null;
        btMain.Node.Active = main is not null;
        btMain.Interactable = main is { Limit: null };
        Name(btMain, txMain, main?.Name ?? "");
        var rest = all.Skip(main is null ? 0 : 1).ToList();
        others.Show(rest);
        others.Node.Active = rest.Count > 0;
        Node.Active = all.Count > 0;
    }

    /// <summary>It may do something else from now on.</summary>
    internal static void Name(Button button, Label caption, string name)
    {
        if (caption.Text == Word(name))
            return;
        caption.Text = Word(name);
        button.Renew();
    }

    protected override Node Build() => Column(
        btMain = PrimaryButton(txMain = Text(), () => main?.Press()).Refusing(() => main?.Explain()).Guides(() => main?.Goal ?? 0, 3),
        others = Rows<ButtonInfo, ActionButton>(Grid(3, Theme.TouchSize))).Spacing(12);
}

sealed class ActionButton : ListRow<ButtonInfo>
{
    Label txName = null!;
    Button button = null!;

    protected override void Show(ButtonInfo action)
    {
        ActionButtons.Name(button, txName, action.Name);
        button.Interactable = action.Limit is null;
    }

    protected override Node Build() => button = Button(txName = Text(), () => Item.Press()).Refusing(() => Item.Explain()).Guides(() => Item.Goal, 3);
}
