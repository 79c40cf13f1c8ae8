/*
 * Keeps a destroyed view through a weak reference alone and expects a garbage collection to clear
 * it. The helper creates the view, lets Start register it with the pool and the timers, presses
 * the pointer on it and destroys it. The test then runs for another 1.1 seconds, so the refresh
 * that repeats each second comes due after the view has gone, and collects.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Lantern.Engine.Animation;
using Lantern.Game.Foundation.Aliases;

namespace Lantern.Tests.Foundation;

public class DestroyedViewTests
{
    /// <summary>The view uses pooled rows, timers, routines and tweens, and its text field has the focus. None of them may keep a reference to it.</summary>
    [Fact]
    public void Destroyed_view_can_be_garbage_collected()
    {
        using var game = new HeadlessApp();
        var view = CreateAndDestroy(game, game.Scene.Add<Canvas>());
        game.Run(1.1);
        GC.Collect();
        Assert.False(view.IsAlive);
    }

    /// <summary>
    /// Inlined, the local view could stay alive in the stack frame of the test and keep the object
    /// from being collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference CreateAndDestroy(HeadlessApp game, Node canvas)
    {
        var view = canvas.Add<View>();
        game.Run(0.1);
        game.App.Input.MovePointer(new Vector2(540, 960));
        game.App.Input.Press();
        game.App.Input.Release();
        game.Run(0.1);
        view.Node.Destroy();
        return new WeakReference(view);
    }

    sealed class Row : Component;

    sealed class View : Component, IFixedStep, IFrameStep
    {
        readonly ViewTemplate<Row> template = new();
        Label txCountdown = null!;

        public void FixedStep() { }
        public void FrameStep() { }

        protected override void Start()
        {
            UiItemCacheUtils.GetInstance().GetView(template, Node);
            // The countdown and the routine last 60 seconds, so both are still pending when the
            // view is destroyed. Each FixedStep passed below is a delegate that refers to the
            // view.
            TimeUtils.GetInstance().AddTimeCountdown(txCountdown, 60);
            AutoRefreshUtils.GetInstance().AddAutoRefresh(Node, 1, FixedStep);
            MethodDebounce.GetInstance().Debounce(FixedStep, 0.1f);
            StartRoutine(LongRoutine());
            this.PlayOpening();
        }

        IEnumerator<Wait> LongRoutine()
        {
            yield return Wait.Seconds(60);
            FixedStep();
        }

        protected override Node Build() => Window("提示", txCountdown = Text(), TextField().Height(1600));
    }
}
