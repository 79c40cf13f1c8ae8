/*
 * Tests the question dialog, which is one shared instance that queues what it is asked, and the
 * toast that replaces its text instead. A question is built by chaining from Create and enters the
 * queue with Show or ShowBlocking. Clicks on the buttons run its actions, which write to the
 * answers list, so the list shows which actions ran and in what order. The app has to be created
 * before the dialog is requested, and the order of the fields ensures that.
 */
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Foundation;

public class QuestionTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly ConfirmDialog dialog = ConfirmDialog.GetInstance();
    readonly List<string> answers = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void Questions_are_shown_one_after_another_with_their_own_actions()
    {
        Ask("sell?");
        Ask("join?");
        // Only the first question is visible; the second waits until the first is answered.
        Assert.Equal(["提示", "sell?", "取消", "确定"], dialog.Node.Texts());
        game.Scene.Click("确定");
        Assert.Contains("join?", dialog.Node.Texts());
        game.Scene.Click("取消");
        Assert.False(dialog.IsShown);
        Assert.Equal(["yes to sell?", "no to join?"], answers);
    }

    [Fact]
    public void Answer_can_ask_the_next_question()
    {
        dialog.Create().SetContent("connect?").AddOkButton(() =>
        {
            // The new question is queued while the old one is still being answered. The Hide that
            // follows must close the old one and leave the new one to be shown.
            Ask("again?");
            dialog.Hide();
        }).Show();
        game.Scene.Click("确定");
        Assert.Contains("again?", dialog.Node.Texts());
        game.Scene.Click("确定");
        Assert.Equal(["yes to again?"], answers);
    }

    [Fact]
    public void Failing_answer_action_does_not_stop_the_next_one()
    {
        game.ExpectsErrors = true;
        // Both actions belong to the same question and run in the order in which they were added.
        dialog.Create().AddOkButton(static () => throw new ArithmeticException()).AddOkButton(() => answers.Add("done")).Show();
        game.Scene.Click("确定");
        Assert.Equal(["done"], answers);
    }

    [Fact]
    public void Notice_only_has_an_OK_button()
    {
        Blocks.Ask("closed today");
        Assert.Equal(["提示", "closed today", "确定"], dialog.Node.Texts());
        game.Scene.Click("确定");
        Assert.False(dialog.IsShown);
    }

    [Fact]
    public void Closing_a_question_cancels_it()
    {
        Ask("sell?");
        // The icon button closes the window, which has to run the cancel action just as the cancel
        // button does.
        dialog.Node.Find("IconButton")!.GetComponent<Button>()!.Click();
        Assert.Equal(["no to sell?"], answers);
    }

    [Fact]
    public void Blocking_question_replaces_all_others()
    {
        Ask("sell?");
        Ask("join?");
        // Of these three questions, the one without a cancel action stays.
        foreach (var cancel in (Action?[])[() => answers.Add("stay"), null, () => answers.Add("stay")])
            dialog.Create().SetContent("disconnected").AddOkButton(() => answers.Add("quit")).AddCancelButton(cancel).ShowBlocking();
        // Asked after the blocking question, this one is dropped too: the dialog is hidden after
        // one click. The single "quit" also shows that no replaced question ran its cancel action.
        Ask("retry?");
        Assert.Equal(["disconnected", "确定"], dialog.Node.Texts());
        game.Scene.Click("确定");
        Assert.False(dialog.IsShown);
        Assert.Equal(["quit"], answers);
    }

    [Theory]
    [InlineData(true, "retry?")]
    [InlineData(false, "disconnected")]
    public void Closing_all_views_keeps_only_a_blocking_question_that_cannot_be_cancelled(bool canCancel, string expected)
    {
        // With a cancel action the question is closed with the other views and "retry?" appears.
        // Without one it survives and "retry?" stays out of sight.
        dialog.Create().SetContent("disconnected").AddOkButton(static () => { }).AddCancelButton(canCancel ? static () => { } : null).ShowBlocking();
        PanelManager.GetInstance().CloseAllViews();
        Ask("retry?");
        Assert.Contains(expected, dialog.Node.Texts());
    }

    [Fact]
    public void OK_button_can_be_locked_for_seconds_in_both_dialogs_at_once()
    {
        dialog.Create().AddOkButton(() => answers.Add("quick"), 1000).Show();
        WaringConfirmDialog.GetInstance().Create().AddOkButton(() => answers.Add("slow"), 3000).Show();
        Assert.Contains("确定(3)", game.Scene.Texts());
        // The button is still locked, so this click must not add an answer.
        game.Scene.Click("确定(3)");
        game.Run(1.1);
        // After 1.1 of 3 seconds 1.9 are left, which is rounded up to 2. The other dialog's lock
        // of 1 second is over by then, so its button has its plain text again.
        Assert.Contains("确定(2)", game.Scene.Texts());
        dialog.Node.Click("确定");
        game.Run(2);
        WaringConfirmDialog.GetInstance().Node.Click("确定");
        Assert.Equal(["quick", "slow"], answers);
    }

    [Fact]
    public void Closing_all_views_drops_open_questions_without_an_answer()
    {
        Open<WaitingDialog>();
        Ask("first?");
        Ask("second?");
        PanelManager.GetInstance().CloseAllViews();
        Assert.Null(PanelManager.GetInstance().FindTop());
        // Neither the OK nor the cancel action may run for the open question or for the waiting
        // one.
        Assert.Empty(answers);
    }

    [Fact]
    public void Locked_OK_button_does_not_affect_the_next_question()
    {
        dialog.Create().AddOkButton(() => answers.Add("locked"), 3000).Show();
        Ask("free?");
        // The locked question offers a cancel button although AddCancelButton was not called;
        // passing null to that method is what removes it. Cancelling brings up "free?", whose OK
        // button must work after 0.6 seconds although the lock was set for 3.
        game.Scene.Click("取消");
        game.Run(0.6);
        game.Scene.Click("确定");
        Assert.Equal(["yes to free?"], answers);
    }

    [Fact]
    public void Newer_toast_replaces_the_text_and_the_duration_of_the_older_one()
    {
        var toast = RequestTextDialog.GetInstance();
        toast.ShowWithAutoHide("first", 2000);
        game.Run(1.5);
        toast.ShowWithAutoHide("second", 2000);
        Assert.Equal(["second"], toast.Node.Texts());
        // Now 3.4 seconds have passed. The first toast would have ended at 2.0, the second ends at
        // 3.5, so it is still shown here and gone at 3.6.
        game.Run(1.9);
        Assert.True(toast.IsShown);
        game.Run(0.2);
        Assert.False(toast.IsShown);
        toast.ShowWithAutoHide("third", 2000);
        // Show without a duration must also cancel the timer of "third", which would hide the
        // toast after 2 seconds.
        toast.Show("until somebody hides it");
        game.Run(3);
        Assert.True(toast.IsShown);
        toast.ShowWithAutoHide("背包已满", 2000);
        // The visible toast is translated again when the language changes, without another call to
        // show it.
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        Assert.Equal(["Bag Full"], toast.Node.Texts());
        toast.ShowFixedMsg(123456);
        Assert.Equal(["123456"], toast.Node.Texts());
        toast.ShowWithAutoHide(null, 0);
        Assert.False(toast.IsShown);
    }

    void Ask(string question) => dialog.Create().SetTitle("提示").SetContent(question)
        .AddOkButton(() => answers.Add("yes to " + question)).AddCancelButton(() => answers.Add("no to " + question)).Show();
}
