namespace Lantern.Game.Look;

/// <summary>Something that can be had now: what it is, what it takes, and the button that does it.</summary>
public sealed class Offer : Component
{
    Label txWhat = null!;
    Label txCost = null!;
    Button button = null!;

    public void Show(string what, string cost, bool isPossible)
    {
        txWhat.Text = what;
        txCost.Text = cost;
        txCost.Node.Active = cost != "";
        button.Interactable = isPossible;
    }

    internal void Fill(Label what, Label cost, Button button) => (txWhat, txCost, this.button) = (what, cost, button);
}
