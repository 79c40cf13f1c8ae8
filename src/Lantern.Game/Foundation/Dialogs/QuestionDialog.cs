namespace Lantern.Game.Foundation.Dialogs;

/// <summary>
/// Asks the player, with OK and Cancel. A question is put together in one chain from <see cref="Create"/> to
/// <see cref="Show"/>. While one waits for its answer, further ones queue behind it.
/// </summary>
public abstract class QuestionDialog<T> : BaseDialog<T> where T : QuestionDialog<T>, new()
{
    /// <summary>The countdowns of two dialogs never stop each other.</summary>
    static readonly string countdownTag = typeof(T).Name;

    readonly Queue<Question> waiting = [];
    Question draft = new();
    Question? asked;
    bool isAnswering;
    bool isClosed;
    float secondsLeft;

    protected Label txTitle = null!;
    protected Label txContent = null!;
    protected Label txOk = null!;
    protected Button btOk = null!;
    protected Button btCancel = null!;
    protected Button btHide = null!;

    protected internal override bool IsQuestion => true;

    public T Create()
    {
        draft = new Question();
        return (T)this;
    }

    public T SetTitle(Phrase titleString)
    {
        draft.Title = titleString;
        return (T)this;
    }

    public T SetContent(Phrase contentString) => SetContent(() => contentString);

    /// <summary>Asked for again when the player chooses another language.</summary>
    public T SetContent(Func<Phrase> contentString)
    {
        draft.Content = contentString;
        return (T)this;
    }

    /// <summary>OK can be pressed after so many milliseconds, which its caption counts down.</summary>
    public T AddOkButton(Action? action, int delayInteractable = 0)
    {
        if (action is null)
            return (T)this;
        draft.OkEvent.Add(action);
        draft.Delay = delayInteractable / 1000f;
        return (T)this;
    }

    public T AddCancelButton(Action? action)
    {
        if (action is not null)
            draft.CancelEvent.Add(action);
        return (T)this;
    }

    public override void Show()
    {
        if (isClosed)
            return;
        waiting.Enqueue(draft);
        draft = new Question();
        if (asked is null)
            AskNext();
    }

    /// <summary>While a question with the same answer is on show, or waits for its turn, that one takes over the words.</summary>
    public void ShowOnce()
    {
        if (waiting.Append(asked).FirstOrDefault(question => question?.OkEvent.SequenceEqual(draft.OkEvent) == true) is not { } known)
        {
            Show();
            return;
        }
        known.Content = draft.Content;
        Refresh();
    }

    /// <summary>
    /// Takes the place of all other questions, and none comes after it until it is cancelled. Without a cancel action OK is the
    /// only answer.
    /// </summary>
    public void ShowLast()
    {
        draft.IsLast = true;
        // Of two last ones the stricter stays.
        if (isClosed && (draft.CanBeCancelled || asked is not { CanBeCancelled: true }))
            return;
        isClosed = false;
        waiting.Clear();
        asked = null;
        Show();
        isClosed = true;
    }

    /// <summary>Drops the question on show without an answer. The last one stays when it can't be cancelled.</summary>
    public override void Hide()
    {
        if (asked is not { CanBeCancelled: true })
            return;
        isClosed = false;
        Drop();
    }

    /// <summary>With all that wait behind it.</summary>
    protected internal override void GiveWay()
    {
        if (asked is { CanBeCancelled: true })
            waiting.Clear();
        Hide();
    }

    /// <summary>To close the question is to cancel it.</summary>
    protected override void SetUp()
    {
        btHide.RemoveAllListeners();
        btHide.AddListener(Cancel);
    }

    void Ok() => Answer(asked?.OkEvent);

    void Drop()
    {
        asked = null;
        base.Hide();
        AskNext();
    }

    void Cancel()
    {
        isClosed = false;
        Answer(asked?.CancelEvent);
    }

    /// <summary>The actions may ask questions of their own: these come after the ones that wait.</summary>
    void Answer(List<Action>? actions)
    {
        isAnswering = true;
        Drop();
        foreach (var action in actions ?? [])
            App.Notify(action);
        isAnswering = false;
        AskNext();
    }

    void AskNext()
    {
        if (isAnswering || !waiting.TryDequeue(out asked))
            return;
        btHide.Node.Active = asked.CanBeCancelled;
        btCancel.Node.Active = asked.CanBeCancelled && !asked.IsNotice;
        ValueAnimationSupport.GetInstance().Value2Value(asked.Delay, 0, 0.5f, asked.Delay, ShowSecondsLeft, countdownTag);
        base.Show();
    }

    protected override void Refresh()
    {
        txTitle.Text = asked?.Title.ToString() ?? "";
        txContent.Text = asked?.Content().ToString() ?? "";
        ShowSecondsLeft(secondsLeft);
    }

    void ShowSecondsLeft(float seconds)
    {
        secondsLeft = seconds;
        var caption = Word("确定");
        txOk.Text = seconds > 0 ? $"{caption}{Space}({seconds:0})" : caption;
        btOk.Interactable = seconds <= 0;
    }

    /// <summary>Over a stage that stands beside it: what could be opened there would hide the question.</summary>
    static Rect StageVeil()
    {
        var veil = Layer().On(Theme.Veil).Stretch();
        UiRoot.GetInstance().stageWidth.BindAlways(veil, share =>
        {
            veil.Node.Active = share < 1;
            if (share < 1)
                (veil.AnchorMin, veil.AnchorMax) = (new(share / (share - 1), 0), new(0, 1));
        });
        return veil;
    }

    protected override Node Build()
    {
        var window = Window("",
            Column(txContent = Text("", 30).Centered()).Padding(new Insets(Theme.Gap)),
            Row(btCancel = Button("取消", Cancel), btOk = PrimaryButton(txOk = Text(), Ok)))
            .Sized(820).With(out txTitle, out btHide);
        StageVeil().Node.SetParent(window);
        return window;
    }
}
