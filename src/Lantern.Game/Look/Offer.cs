namespace Lantern.Game.Look;

/// <summary>Something that can be had now: what it is, what it takes, and the button that does it.</summary>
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

    /// <summary>For what asks for much more each time: the server has to answer first.</summary>
    public Offer Dearer()
    {
        button.Once();
        return this;
    }

    public void Answered() => button.Answered();

    /// <summary>It has brought something, which is lost when it is paid for again.</summary>
    public void Renew() => button.Renew();

    internal void Fill(Label what, Label cost, Button button) => (txWhat, txCost, this.button) = (what, cost, button);
}
