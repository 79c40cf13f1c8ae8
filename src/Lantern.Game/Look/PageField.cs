namespace Lantern.Game.Look;

/// <summary>Leafs through a list of which nobody knows how long it is. The server's first page is 0, the player's 1.</summary>
public sealed class PageField : Component
{
    const int MostDigits = 6;

    Action<int> turn = static _ => { };
    int page;
    Button btBack = null!;
    TextField field = null!;
    Button btForward = null!;

    /// <summary>Where all fits on one page, there is nothing to leaf through.</summary>
    public void Show(int page, bool isLast)
    {
        this.page = page;
        Node.Active = page > 0 || !isLast;
        field.SetTextWithoutNotify($"{page + 1}");
        btBack.Interactable = page > 0;
        btForward.Interactable = !isLast;
    }

    internal PageField Calls(Action<int> turn)
    {
        this.turn = turn;
        return this;
    }

    void Turn(int page) => turn(Math.Max(0, page));

    protected override Node Build()
    {
        field = TextField();
        field.TakesOnlyDigits = true;
        field.CharacterLimit = MostDigits;
        field.Align = Align.Center;
        field.EditEnded += text =>
        {
            if (int.TryParse(text, out var number) && number - 1 != page)
                Turn(number - 1);
            else
                field.SetTextWithoutNotify($"{page + 1}");
        };
        return Row(
            btBack = IconButton("chevron-left", () => Turn(page - 1)),
            field.Width(160),
            btForward = IconButton("chevron-right", () => Turn(page + 1))).Aligned(Align.Center, Align.Center);
    }
}
