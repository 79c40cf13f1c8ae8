namespace Lantern.Game.Look;

/// <summary>A field for choosing a number: by typing, with buttons for one more and one less, and optionally with a button for the maximum.</summary>
public sealed class CountField : Component
{
    Action<int> onChange = static _ => { };
    bool hasMaxButton;
    int max = 1;
    Button btSub = null!;
    TextField field = null!;
    Button btAdd = null!;
    Button btMax = null!;

    public int Number { get; private set; } = 1;

    /// <summary>The number that an empty field stands for. If null, the previous number stays valid until another one is typed.</summary>
    public int? NumberIfEmpty { get; set; }

    /// <summary>Sets the number and its maximum without calling the listener. If the maximum is 1, the player can't change the number.</summary>
    public void Show(int number, int max)
    {
        this.max = max;
        btMax.Node.Active = hasMaxButton && max > 1;
        // Aligns the discs of the outer buttons with the edges of the field.
        GetComponent<StackLayout>()!.Padding(new Insets(-IconButtonInset, 0, btMax.Node.Active ? 0 : -IconButtonInset, 0));
        field.Interactable = max > 1;
        Set(number);
    }

    internal CountField Init(Action<int> onChange, bool hasMaxButton)
    {
        (this.onChange, this.hasMaxButton) = (onChange, hasMaxButton);
        return this;
    }

    void Choose(long number)
    {
        Set(number);
        onChange(Number);
    }

    void Set(long number)
    {
        Number = (int)Math.Clamp(number, Math.Min(1, max), max);
        if (field.Text != $"{Number}")
            field.SetTextWithoutNotify($"{Number}");
        UpdateButtons();
    }

    void UpdateButtons() => (btSub.Interactable, btAdd.Interactable) = (Number > 1, Number < max);

    protected override Node Build()
    {
        field = TextField();
        field.AcceptsOnlyDigits = true;
        field.Align = Align.Center;
        // A typed number takes effect at once, so that the view always shows the price of that number.
        field.AddListener(text =>
        {
            if (text != "")
                Choose(long.TryParse(text, out var number) ? number : max);
            else if (NumberIfEmpty is { } numberIfEmpty)
            {
                Number = numberIfEmpty;
                UpdateButtons();
                onChange(Number);
            }
        });
        field.EditEnded += _ => { if (Number > 0) Set(Number); };
        return Row(
            btSub = IconButton("minus", () => Choose(Number - 1L)).Repeating(),
            field.GrowX(),
            btAdd = IconButton("plus", () => Choose(Number + 1L)).Repeating(),
            btMax = Button("全部", () => Choose(max)).Width(140));
    }
}
