/*
 * Measures the slowest single frame while a bag with hundreds of pieces opens and scrolls, because
 * one long frame is enough for a visible stutter. Each run starts a new App, gives the client its
 * inventory by messages, times the opening and then 120 frames of scrolling. Measure drops the
 * first run, which includes compiling, and takes the median of nine more.
 */
using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Engine.Widgets;
using Lantern.Game.Foundation;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Rules.Data;
using Proto;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Bench;

/// <summary>Time to open and scroll a full bag.</summary>
sealed class FullBag : Benchmark
{
    const int Pieces = 480;

    public override string Meaning =>
        $"percent of a 60th of a second that the longest frame takes in which a bag of {Pieces} pieces opens and is scrolled, up to the drawing calls";
    /// <summary>
    /// 110 percent are about 18.3 ms.
    /// </summary>
    public override double Limit => 110;

    public override double Measure()
    {
        MeasureLongestFrame();
        return Median(Enumerable.Range(0, 9).Select(_ => MeasureLongestFrame()));
    }

    static double MeasureLongestFrame()
    {
        var time = new StepClock();
        using var app = new App(new AppOptions { Time = time }) { Renderer = new UnseenRenderer() };
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        var messages = ProtoBuffNotifyUtils.GetInstance();
        // 500 slots leave room for all the pieces.
        messages.Notify(Messages.Inventory, new RoleInventoryData { Id = 1, EquipmentSlot = 500 });
        messages.Notify(Messages.CarriedEquipment, new RoleInventoryItemData
        {
            ItemData = { DataTemplate.Shipped.equipmentTemplates.Take(Pieces)
                .Select(static (piece, number) => new ItemData { Id = number + 1, ItemIndex = piece.index.Value, ItemParam = 1 }) },
        });
        // Keeps the first frame of the new App out of the measured opening.
        app.Frame();
        var longest = Time(() =>
        {
            View<InventoryPanel>().Show();
            app.Frame();
        });
        // Found by way of an item in it, so the panel must have been shown and filled before.
        var view = View<InventoryPanel>().Node.GetComponentInChildren<UiInventoryItem>(false)!.Node.GetComponentInParent<ScrollView>()!;
        // Scrolls by 10,800 in all.
        for (var frame = 0; frame < 120; frame++)
            longest = Math.Max(longest, Time(() =>
            {
                time.Advance();
                view.Offset += 90;
                app.Frame();
            }));
        // 1 ms is 6 percent of a 60th of a second.
        return longest * 6;
    }
}
