namespace Lantern.Game.Look;

/// <summary>A row with a button, its effect and its cost.</summary>
public sealed class CostRow : Component
{
    Label txEffect = null!;
    Label txCost = null!;
    Button button = null!;
    ObtainType? shownCurrency;

    /// <param name="currency">
    /// The currency of the cost, if it can change by itself. A player who goes on tapping then doesn't pay with another one by accident.
    /// </param>
    public void Show(string effect, string cost, bool isPossible, ObtainType? currency = null)
    {
        if (shownCurrency != currency)
            button.IgnoreFurtherTaps();
        shownCurrency = currency;
        if (txEffect.Text != effect)
            StopWaitingForAnswer();
        txEffect.Text = effect;
        txCost.Text = cost;
        txCost.Node.Active = cost != "";
        button.Interactable = isPossible;
    }

    /// <summary>Disables the button for a while after each tap, for something that costs much more each time.</summary>
    public CostRow PausesAfterTap()
    {
        button.PausesAfterTap();
        return this;
    }

    public void StopWaitingForAnswer() => button.StopWaitingForAnswer();

    /// <summary>Ignores the second of two quick taps on the button, because paying again would discard the result that has just appeared.</summary>
    public void IgnoreSecondTap() => button.IgnoreSecondTap();

    internal void Init(Label effect, Label cost, Button button) => (txEffect, txCost, this.button) = (effect, cost, button);
}
