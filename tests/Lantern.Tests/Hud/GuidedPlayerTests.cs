/*
 * Plays through the guide against the test server by tapping wherever the highlight is. The main
 * test polls with WaitFor, whose callback is both the player and the end condition: it records the
 * current step, taps when the screen has changed or a delay has passed, and ends when no step is
 * left. VisibleState decides whether a tap had an effect, and Tap chooses between a question and
 * the highlight. The other tests jump to a step with CompleteStepsBefore and check where the
 * highlight or the text is.
 */
using System.Numerics;
using Lantern.Game.Equipment;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Tests.Account;

namespace Lantern.Tests.Hud;

/// <summary>Simulates a new player who only taps what the guide highlights, and confirms questions.</summary>
public sealed class GuidedPlayerTests : AccountTest
{
    /// <summary>Seconds before a tap without a visible effect is repeated. It may have started something slow, such as a hero's walk.</summary>
    const double RetryDelay = 0.5;

    static GuideStep? Step => NewbieGuideManager.GetInstance().current.Value;

    /// <summary>
    /// Relies on the highlight being the first child of the hint's node.
    /// </summary>
    static Rect Highlight => GuideHint.GetInstance().Node.Children[0].Rect!;

    [Theory]
    [InlineData(1080, 1920)]
    [InlineData(1600, 900)]
    public void Following_the_highlights_completes_all_guide_steps(int width, int height)
    {
        EnterWorld();
        Game.App.Screen.Resize(width, height);
        var steps = new List<GuideStep>();
        // Negative infinity makes the time since the last tap infinite, so the first tap needs no
        // change on the screen.
        var (tappedAt, stateAfterTap) = (double.NegativeInfinity, VisibleState());
        WaitFor(() =>
        {
            // A step is added only when it differs from the last one. A guide that jumped back
            // would add a step twice and fail the comparison at the end.
            if (Step is not null && steps.LastOrDefault() != Step)
                steps.Add(Step);
            var now = Game.App.Clock.RealSeconds;
            if (Step is not null && (VisibleState() != stateAfterTap || now - tappedAt > RetryDelay))
            {
                // The state is read after the tap, so an immediate effect doesn't count as a new
                // change. After a tap at 3.0 seconds, the next one comes when something else
                // changes, or after 3.5 seconds.
                Tap();
                (tappedAt, stateAfterTap) = (now, VisibleState());
            }
            return Step is null;
        }, "The guide never ended.");
        Assert.Equal(NewbieGuideManager.steps, steps);
    }

    [Fact]
    public void Guide_stays_on_a_button_that_waits_for_an_answer()
    {
        EnterWorld();
        CompleteStepsBefore(GuideEvent.Forge);
        View<ForgeConfirmDialog>().SetDataRefreshInfo(RoleEquipmentManager.GetInstance().Find(EquipmentType.MainHands)!, true);
        RunBoth(0.3);
        var button = Game.Scene.Button("强化");
        Assert.False(button.Interactable);
        // The button can't be pressed at this moment, yet the highlight must not leave it for
        // another target.
        Assert.Equal(button.Node.World.Translation, Highlight.Node.World.Translation);
    }

    /// <summary>
    /// The three pieces are sold in the same shop, but only the first, a pair of straw sandals,
    /// should draw the highlight to the buy button.
    /// </summary>
    [Theory]
    [InlineData("草鞋", true)]
    [InlineData("斗笠", false)]
    [InlineData("牛皮带", false)]
    public void Guide_only_recommends_the_boots_that_it_names(string piece, bool isRecommended)
    {
        EnterWorld();
        CompleteStepsBefore(GuideEvent.BuyPiece);
        RunOnServer(static session => session.Role.RoleInventoryData.SpriteStones = 1000);
        // The client learns of the new balance later than the server. Without this wait, the
        // dialog could open with the old one.
        WaitFor(static () => RoleInventoryManager.GetInstance().GetSpriteStoneNum() == 1000);
        var shop = DataTemplate.Shipped.shopTemplates.First(static shop => shop.name == "杂货铺");
        View<BuyItemDialog>().Show(shop.index.Value, shop.shopItemDetails.First(offer => offer.itemTemplate.name == piece));
        RunBoth(0.3);
        Assert.Equal(isRecommended, Game.Scene.Button("购买").Node.World.Translation == Highlight.Node.World.Translation);
    }

    [Fact]
    public void Guide_text_that_was_read_does_not_return_after_another_view()
    {
        EnterWorld();
        See("1/8");
        // The text has to time out by itself before the other view opens. Otherwise its absence at
        // the end would prove nothing.
        WaitFor(() => !Texts.Contains("1/8"));
        Open<SettingsDialog>();
        RunBoth(1);
        View<SettingsDialog>().Hide();
        RunBoth(1);
        Assert.DoesNotContain("1/8", Texts);
    }

    /// <summary>
    /// The tuple is compared by value, so a new step, a question that opens or closes, or a
    /// highlight that appears, vanishes or moves counts as an effect.
    /// </summary>
    static (GuideStep?, bool, bool, Vector2) VisibleState() => (Step, View<ConfirmDialog>().IsShown, Highlight.Node.Active, Highlight.Position);

    static void CompleteStepsBefore(int goal)
    {
        // Stops before the goal, which thereby becomes the current step. A goal that isn't among
        // the steps would complete the whole guide.
        foreach (var step in NewbieGuideManager.steps.TakeWhile(step => step.Event != goal))
            NewbieGuideManager.GetInstance().TriggerEvent(step.Event);
    }

    void Tap()
    {
        // A question is answered before the highlight is considered. If there is neither, nothing
        // is tapped, and the caller tries again after its delay.
        if (View<ConfirmDialog>().IsShown)
            Click("确定");
        else if (Highlight.Node.Active)
        {
            // The highlight's position is in canvas units, while taps are in screen pixels. The
            // conversion makes this work for both the upright and the wide screen.
            var point = UiRoot.GetInstance().Canvas.ToScreen(new Vector2(Highlight.Node.Position.X, Highlight.Node.Position.Y));
            Game.Tap(point.X, point.Y);
        }
    }
}
