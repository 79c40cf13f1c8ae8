namespace Lantern.Game.Look;

/// <summary>A row with a button, its effect and its cost.</summary>
public sealed class CostRow : Component
{
    Label txEffect = null!;
    Label txCost = null!;
    ObtainType? shownCurrency;

    public Button Button { get; private set; } = null!;

    /// <param name="currency">
    /// The currency of the cost, if it can change by itself. A player who goes on tapping then doesn't pay with another one by accident.
    /// </param>
    public void Show(string effect, string cost, bool isPossible, ObtainType? currency = null)
    {
        if (shownCurrency != currency)
            Button.IgnoreFurtherTaps();
        shownCurrency = currency;
        if (txEffect.Text != effect)
            Button.StopWaitingForAnswer();
        txEffect.Text = effect;
        txCost.Text = cost;
        txCost.Node.Active = cost != "";
        Button.Interactable = isPossible;
    }

    internal void Init(Label effect, Label cost, Button button) => (txEffect, txCost, Button) = (effect, cost, button);
}
