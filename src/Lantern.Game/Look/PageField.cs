namespace Lantern.Game.Look;

/// <summary>
/// Buttons and a number field for the pages of a list of unknown length. The list ends with an empty page, or when the server returns an earlier page than
/// requested. After a page that isn't full, the forward arrow is drawn as disabled but still works, because a server may use shorter pages. The first page
/// is 0 in code and 1 on the screen.
/// </summary>
public sealed class PageField : Component
{
    const int MaxDigits = 6;

    /// <summary>Seconds for which the arrows are disabled after each change of the page.</summary>
    const float Pause = 0.2f;

    Action<int> request = static _ => { };

    /// <summary>The latest page that was requested or has arrived.</summary>
    int page;
    int requestedPage;
    bool isLastPage;
    Button btBack = null!;
    TextField field = null!;
    Button btForward = null!;

    /// <summary>Shows the number of the page that has arrived, with <paramref name="count"/> items. Hides this block if there is no other page.</summary>
    public void Show(int page, int count)
    {
        (this.page, isLastPage, requestedPage) = (page, count == 0 || page < requestedPage, 0);
        Node.Active = page > 0 || !isLastPage;
        field.SetTextWithoutNotify($"{page + 1}");
        btBack.Interactable = page > 0;
        btForward.Interactable = !isLastPage;
        btForward.Node.Children[0].Pose = !isLastPage && count < TradeRules.PageSize ? PressEffect.Disabled : Pose.Rest;
    }

    internal PageField Init(Action<int> request)
    {
        this.request = request;
        return this;
    }

    void GoTo(int page)
    {
        this.page = requestedPage = Math.Max(0, page);
        field.SetTextWithoutNotify($"{requestedPage + 1}");
        btBack.WaitForAnswer(Pause);
        btForward.WaitForAnswer(Pause);
        this.ScrollUpBeside();
        request(requestedPage);
    }

    protected override Node Build()
    {
        field = TextField();
        field.AcceptsOnlyDigits = true;
        field.CharacterLimit = MaxDigits;
        field.Align = Align.Center;
        field.EditEnded += text =>
        {
            if (int.TryParse(text, out var number) && number - 1 != page)
                GoTo(number - 1);
            else
                field.SetTextWithoutNotify($"{page + 1}");
        };
        return Row(
            btBack = IconButton("chevron-left", () => GoTo(page - 1)),
            field.Width(160),
            btForward = IconButton("chevron-right", () => GoTo(page + 1))).Aligned(Align.Center, Align.Center);
    }
}
