/*
 * Checks when a Watched value calls the callbacks bound to a view. Bind holds calls back while the
 * view is hidden, whereas BindAlways keeps calling, so that a callback can show the view again.
 * Destroying the view ends both.
 */
using Lantern.Game.Foundation.Values;

namespace Lantern.Tests.Foundation;

public sealed class WatchedTests : HeadlessApp
{
    [Fact]
    public void Bound_view_is_updated_while_it_is_shown_and_catches_up_afterwards()
    {
        var mails = new Watched<int>(2);
        var seen = new List<int>();
        var view = Node.Create<Label>();
        mails.Bind(view, seen.Add);
        // The view isn't in the scene yet, so the current value 2 arrives only when SetParent
        // shows it.
        Assert.Empty(seen);
        view.Node.SetParent(Scene);
        mails.Value = 3;
        mails.Value = 3;
        // Assigning an equal value is silent, but NotifyChanged calls the callback regardless.
        mails.NotifyChanged();
        Assert.Equal([2, 3, 3], seen);

        view.Node.Active = false;
        mails.Value = 4;
        // Changes made while hidden collapse into the latest one: 5 arrives and 4 is skipped.
        // Showing the view again without a change reports nothing.
        mails.Value = 5;
        view.Node.Active = true;
        view.Node.Active = false;
        view.Node.Active = true;
        Assert.Equal([2, 3, 3, 5], seen);

        view.Node.Destroy();
        mails.Value = 6;
        Assert.Equal(4, seen.Count);
    }

    /// <summary>The view is bound to two values, and the first one has already hidden it.</summary>
    [Fact]
    public void Watched_value_can_show_a_view_that_another_value_has_hidden()
    {
        var (invitations, finds) = (new Watched<int>(0), new Watched<int>(0));
        var view = Node.Create<Label>();
        view.Node.SetParent(Scene);
        invitations.BindAlways(view, _ => Show());
        finds.BindAlways(view, _ => Show());
        Assert.False(view.IsShown);
        finds.Value = 1;
        Assert.True(view.IsShown);
        finds.Value = 0;
        Assert.False(view.IsShown);
        view.Node.Destroy();
        finds.Value = 2;
        // A binding that outlived the view would run Show, which sets Active because the sum is 2.
        Assert.False(view.Node.Active);

        void Show() => view.Node.Active = invitations.Value + finds.Value > 0;
    }
}
