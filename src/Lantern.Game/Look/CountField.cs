namespace Lantern.Game.Look;

/// <summary>How many of something it shall be: one less, one more, typed, or all there are, where that can be wanted.</summary>
public sealed class CountField : Component
{
    Action<int> changed = static _ => { };
    bool offersAll;
    int most = 1;
    Button btSub = null!;
    TextField field = null!;
    Button btAdd = null!;
    Button btAll = null!;

    public int Number { get; private set; } = 1;

    /// <summary>An empty field is on its way to another number. Here it means none until that is typed.</summary>
    public bool MayBeNone { get; set; }

    /// <summary>Nobody hears of it. Where there is only one, there is nothing to choose.</summary>
    public void Show(int number, int most)
    {
        this.most = most;
        btAll.Node.Active = offersAll && most > 1;
        field.Interactable = most > 1;
        Set(number);
    }

    internal CountField Calls(Action<int> changed, bool offersAll)
    {
        (this.changed, this.offersAll) = (changed, offersAll);
        return this;
    }

    void Choose(long number)
    {
        Set(number);
        changed(Number);
    }

    void Set(long number)
    {
        Number = (int)Math.Clamp(number, Math.Min(1, most), most);
        if (field.Text != $"{Number}")
            field.SetTextWithoutNotify($"{Number}");
        ShowWays();
    }

    void ShowWays() => (btSub.Interactable, btAdd.Interactable) = (Number > 1, Number < most);

    protected override Node Build()
    {
        field = TextField();
        field.TakesOnlyDigits = true;
        field.Align = Align.Center;
        // What is typed counts at once: nobody may buy at a price that he hasn't read.
        field.AddListener(text =>
        {
            if (text != "")
                Choose(long.TryParse(text, out var number) ? number : most);
            else if (MayBeNone)
            {
                Number = 0;
                ShowWays();
                changed(Number);
            }
        });
        field.EditEnded += _ => { if (Number > 0) Set(Number); };
        return Row(
            btSub = IconButton("minus", () => Choose(Number - 1L)).Repeating(),
            field.GrowX(),
            btAdd = IconButton("plus", () => Choose(Number + 1L)).Repeating(),
            btAll = Button("全部", () => Choose(most)).Width(140));
    }
}
