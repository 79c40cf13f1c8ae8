namespace Lantern.Game.Items;

/// <summary>Something that can be done with a thing where it lies; what can't be done just now is there, but can't be pressed.</summary>
public sealed record ItemAction(string Name, Action Do, bool IsPossible = true);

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
