using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Engine.Timing;

namespace Lantern.Game.Equipment;

/// <summary>
/// Shows the forge levels at which forging can fail as stars: coloured up to the highest level reached, with a white edge above the current level.
/// </summary>
public sealed class StarRow : Component
{
    readonly Label[] stars = new Label[ItemUtil.MaxLevelsAboveSafe];

    /// <summary>Shows the stars of a piece. With <paramref name="pulsesNext"/>, the next star pulses.</summary>
    public void Show(EquipmentTemplate piece, EncryptionItemData item, bool pulsesNext = false)
    {
        var (util, color) = (ItemUtil.GetInstance(), ItemUtil.GetInstance().GetRarityColor(piece));
        var currentStars = util.GetForgeStarNum(piece, item.ItemExtraValue);
        var highestStars = util.GetForgeStarNum(piece, item.ItemExtraValue2);
        StopRoutines();
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].Color = i < Math.Max(currentStars, highestStars) ? color : Color.White.WithAlpha(0.25f);
            stars[i].Outline = i >= currentStars && i < highestStars ? new Outline(Color.White, 3) : null;
            stars[i].Node.Pose = Pose.Rest;
        }
        if (pulsesNext && currentStars >= 0 && currentStars < stars.Length)
            StartRoutine(Pulse(stars[currentStars], color));
    }

    /// <summary>Animates a star that was just forged. The first star is 1.</summary>
    public void Celebrate(int starNumber)
    {
        if (starNumber >= 1 && starNumber <= stars.Length)
            stars[starNumber - 1].Tween(0.5f, t => stars[starNumber - 1].Node.Pose = Pose.Rest with
            {
                Scale = new Vector2(1 + 3 * (1 - t)),
                Tint = Color.Lerp(new Color(3, 3, 3), Color.White, t),
            }, key: nameof(Celebrate));
    }

    IEnumerator<Wait> Pulse(Label star, Color color)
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
        return Row([.. stars.Select(static star => star.Node)]).Spacing(0).Aligned(Align.Stretch, Align.Center);
    }
}
