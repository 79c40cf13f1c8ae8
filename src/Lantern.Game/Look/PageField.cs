namespace Lantern.Game.Look;

/// <summary>
/// Leafs through a list of which nobody knows how long it is: it ends where a page is empty, or where the server shows an earlier one than
/// was asked for. Behind a page that isn't full there is hardly another, so the arrow isn't lit. It turns all the same: a server may have
/// shorter pages. Its first one is 0, the player's 1.
/// </summary>
public sealed class PageField : Component
{
    const int MostDigits = 6;

    /// <summary>In seconds, after each turn.</summary>
    const float Pause = 0.2f;

    Action<int> turn = static _ => { };

    /// <summary>The one that was asked for last, or has come since.</summary>
    int page;
    int asked;
    bool isLast;
    Button btBack = null!;
    TextField field = null!;
    Button btForward = null!;

    /// <summary>The page with so many things on it. Where there is surely no other, there is nothing to leaf through.</summary>
    public void Show(int page, int count)
    {
        (this.page, isLast, asked) = (page, count == 0 || page < asked, 0);
        Node.Active = page > 0 || !isLast;
        field.SetTextWithoutNotify($"{page + 1}");
        btBack.Interactable = page > 0;
        btForward.Interactable = !isLast;
        btForward.Node.Children[0].Pose = !isLast && count < TradeRules.PageSize ? PressFace.Unusable : Pose.Rest;
    }

    internal PageField Calls(Action<int> turn)
    {
        this.turn = turn;
        return this;
    }

    void Turn(int page)
    {
        this.page = asked = Math.Max(0, page);
        field.SetTextWithoutNotify($"{asked + 1}");
        btBack.Rest(Pause);
        btForward.Rest(Pause);
        this.ScrollUpBeside();
        turn(asked);
    }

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
