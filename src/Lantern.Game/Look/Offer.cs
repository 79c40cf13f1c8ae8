namespace Lantern.Game.Look;

/// <summary>A row with a button, its effect and its cost.</summary>
public sealed class Offer : Component
{
    Label txWhat = null!;
    Label txCost = null!;
    Button button = null!;

    public void Show(string what, string cost, bool isPossible)
    {
        if (txWhat.Text != what)
            Answered();
        txWhat.Text = what;
        txCost.Text = cost;
        txCost.Node.Active = cost != "";
        button.Interactable = isPossible;
    }

    /// <summary>Disables the button after a tap until the server has answered, for something that costs much more each time.</summary>
    public Offer Once()
    {
        button.Once();
        return this;
    }

    public void Answered() => button.Answered();

    /// <summary>Ignores the second of two quick taps on the button, because paying again would discard the result that has just appeared.</summary>
    public void MarkAsNew() => button.MarkAsNew();

    internal void Fill(Label what, Label cost, Button button) => (txWhat, txCost, this.button) = (what, cost, button);
}
