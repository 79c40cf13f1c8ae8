namespace Lantern.Game.Items;

/// <summary>Something that can be done with a thing where it lies; what can't be done just now is there, but can't be pressed.</summary>
public sealed record ItemAction(string Name, Action Do, bool IsPossible = true);

/// <summary>All that can be done with a thing: the main action in gold, the others below it.</summary>
sealed class ItemActions : Component
{
    Button btMain = null!;
    Label txMain = null!;
    ItemAction? main;
    RowList<ItemAction, ItemActionButton> others = null!;

    public void Show(IEnumerable<ItemAction> actions)
    {
        var all = actions.ToList();
        main = all.FirstOrDefault();
        Node.Active = main is not null;
        btMain.Interactable = main is { IsPossible: true };
        txMain.Text = main is null ? "" : Word(main.Name);
        others.Show(all.Skip(1));
        others.Node.Active = all.Count > 1;
    }

    protected override Node Build() => Column(
        btMain = PrimaryButton(txMain = Text(), () => main?.Do()),
        others = Rows<ItemAction, ItemActionButton>(Grid(3, Theme.TouchSize))).Spacing(12);
}

sealed class ItemActionButton : ListRow<ItemAction>
{
    Label txName = null!;
    Button button = null!;

    protected override void Show(ItemAction action)
    {
        txName.Text = Word(action.Name);
        button.Interactable = action.IsPossible;
    }

    protected override Node Build() => button = Button(txName = Text(), () => Item.Do());
}
