using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Engine.Timing;

namespace Lantern.Game.Equipment;

/// <summary>The levels of a piece above the safe one, each a star: those that it has now, those that a repair brings back, and those still to come.</summary>
public sealed class StarRow : Component
{
    readonly Label[] stars = new Label[ItemUtil.MostRepairLevels];

    /// <summary>The star that is about to be forged gleams.</summary>
    public void Show(EquipmentTemplate piece, EncryptionItemData item, bool isForged = false)
    {
        var (util, color) = (ItemUtil.GetInstance(), ItemUtil.GetInstance().GetRarityColor(piece));
        var now = util.GetForgeStarNum(piece, item.ItemExtraValue);
        var reached = util.GetForgeStarNum(piece, item.ItemExtraValue2);
        StopRoutines();
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].Color = i < now ? color : i < reached ? color.WithAlpha(0.4f) : Color.White.WithAlpha(0.16f);
            stars[i].Node.Pose = Pose.Rest;
        }
        if (isForged && now >= 0 && now < stars.Length)
            StartRoutine(Gleam(stars[now], color));
    }

    /// <summary>The star that has just been won falls into its place.</summary>
    public void Celebrate(int star)
    {
        if (star >= 1 && star <= stars.Length)
            stars[star - 1].Tween(0.5f, t => stars[star - 1].Node.Pose = Pose.Rest with
            {
                Scale = new Vector2(1 + 3 * (1 - t)),
                Tint = Color.Lerp(new Color(3, 3, 3), Color.White, t),
            }, name: nameof(Celebrate));
    }

    IEnumerator<Wait> Gleam(Label star, Color color)
    {
        var start = App.Clock.GameSeconds;
        while (true)
        {
            star.Color = color.WithAlpha(0.45f - 0.3f * MathF.Cos((float)(App.Clock.GameSeconds - start) * 4));
            yield return Wait.Frame;
        }
    }

    protected override Node Build()
    {
        for (var i = 0; i < stars.Length; i++)
            stars[i] = Text("", 40).Centered();
        foreach (var star in stars)
            star.Text = "★";
        return Row([.. stars.Select(static star => star.GrowX().Node)]).Spacing(0);
    }
}
