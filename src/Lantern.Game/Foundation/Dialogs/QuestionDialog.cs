namespace Lantern.Game.Foundation.Dialogs;

/// <summary>
/// Asks the player a question, with OK and Cancel. A question is built in one call chain from <see cref="Create"/> to <see cref="Show"/>. While one is
/// open, further ones wait in a queue.
/// </summary>
public abstract class QuestionDialog<T> : BaseDialog<T> where T : QuestionDialog<T>, new()
{
    /// <summary>Different for each dialog class, so that their countdowns don't replace each other.</summary>
    static readonly string countdownTag = typeof(T).Name;

    readonly Queue<Question> waitingQuestions = [];
    Question draft = new();
    Question? current;
    bool isAnswering;
    bool rejectsQuestions;
    float secondsUntilOk;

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

    /// <summary>Sets the text. The function is called again when the language changes.</summary>
    public T SetContent(Func<Phrase> contentString)
    {
        draft.Content = contentString;
        return (T)this;
    }

    /// <summary>
    /// Adds an action for OK. The button is disabled for <paramref name="delayInteractable"/> milliseconds; its caption counts the seconds down.
    /// </summary>
    public T AddOkButton(Action? action, int delayInteractable = 0)
    {
        if (action is null)
            return (T)this;
        draft.OkEvent.Add(action);
        draft.OkDelay = delayInteractable / 1000f;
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
        if (rejectsQuestions)
            return;
        waitingQuestions.Enqueue(draft);
        draft = new Question();
        if (current is null)
            AskNext();
    }

    /// <summary>Shows the question, unless one with the same OK actions is open or waits. In that case, only replaces its text.</summary>
    public void ShowOnce()
    {
        if (waitingQuestions.Append(current).FirstOrDefault(question => question?.OkEvent.SequenceEqual(draft.OkEvent) == true) is not { } existing)
        {
            Show();
            return;
        }
        existing.Content = draft.Content;
        Refresh();
    }

    /// <summary>
    /// Replaces the other questions, and rejects new ones until this one is cancelled, even after OK. Without a cancel action, OK is the only answer.
    /// </summary>
    public void ShowBlocking()
    {
        draft.RejectsOthers = true;
        // If the open question already blocks further ones, it stays, unless it can be cancelled and the new one can't.
        if (rejectsQuestions && (draft.CanBeCancelled || current is not { CanBeCancelled: true }))
            return;
        rejectsQuestions = false;
        waitingQuestions.Clear();
        current = null;
        Show();
        rejectsQuestions = true;
    }

    /// <summary>Closes the open question without an answer and shows the next one. A question that can't be cancelled stays open.</summary>
    public override void Hide()
    {
        if (current is not { CanBeCancelled: true })
            return;
        rejectsQuestions = false;
        CloseQuestion();
    }

    /// <summary>Closes the open question and drops those that wait. Does nothing if the open question can't be cancelled.</summary>
    protected internal override void HideWithAllViews()
    {
        if (current is { CanBeCancelled: true })
            waitingQuestions.Clear();
        Hide();
    }

    /// <summary>Makes the close button cancel the question.</summary>
    protected override void SetUp()
    {
        btHide.RemoveAllListeners();
        btHide.AddListener(Cancel);
    }

    void Ok() => Answer(current?.OkEvent);

    void CloseQuestion()
    {
        current = null;
        base.Hide();
        AskNext();
    }

    void Cancel()
    {
        rejectsQuestions = false;
        Answer(current?.CancelEvent);
    }

    /// <summary>Closes the question and runs the actions. New questions that the actions ask go to the end of the queue.</summary>
    void Answer(List<Action>? actions)
    {
        isAnswering = true;
        CloseQuestion();
        foreach (var action in actions ?? [])
            App.Notify(action);
        isAnswering = false;
        AskNext();
    }

    void AskNext()
    {
        if (isAnswering || !waitingQuestions.TryDequeue(out current))
            return;
        btHide.Node.Active = current.CanBeCancelled;
        btCancel.Node.Active = current.CanBeCancelled && !current.IsInfoOnly;
        ValueAnimationSupport.GetInstance().Value2Value(current.OkDelay, 0, 0.5f, current.OkDelay, ShowSecondsUntilOk, countdownTag);
        base.Show();
    }

    protected override void Refresh()
    {
        txTitle.Text = current?.Title.ToString() ?? "";
        txContent.Text = current?.Content().ToString() ?? "";
        ShowSecondsUntilOk(secondsUntilOk);
    }

    void ShowSecondsUntilOk(float seconds)
    {
        secondsUntilOk = seconds;
        var caption = Word("确定");
        txOk.Text = seconds > 0 ? $"{caption}{Space}({seconds:0})" : caption;
        btOk.Interactable = seconds <= 0;
    }

    /// <summary>Creates a veil that blocks the stage beside the dialog, because a view opened from there would cover the question.</summary>
    static Rect StageVeil()
    {
        var veil = Layer().Background(Theme.Veil).Stretch();
        UiRoot.GetInstance().CoverStage(veil);
        return veil;
    }

    protected override Node Build()
    {
        var window = Window("",
            Column(txContent = Text("", 30).Centered()).Padding(new Insets(Theme.Gap)),
            Row(btCancel = Button("取消", Cancel), btOk = PrimaryButton(txOk = Text(), Ok)))
            .WithWidth(820).With(out txTitle, out btHide);
        StageVeil().Node.SetParent(window);
        return window;
    }
}
