/*
 * Draws one buff on an item slot and is kept current by repeated calls of SetData from BuffBar.
 * The fields for template, stack and time left remember what is on screen, so the sprite and texts
 * are only set when they differ, while the shade is set on each call.
 */
using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Small icon of a buff. A shade over it grows as the buff's time runs out.</summary>
sealed class BuffIcon : Component
{
    const float Size = 60;

    static readonly PanelStyle shadeStyle = new() { Fill = Theme.Night.WithAlpha(0.6f), Radius = Theme.SmallRadius };

    ItemSlot icon = null!;
    Label txStack = null!;
    Label txTimeLeft = null!;
    Rect elapsedShade = null!;
    BuffTemplate? template;
    int stack;
    /// <summary>
    /// Null stands for an empty text, which is also what the label starts with.
    /// </summary>
    int? shownTimeLeft;

    /// <summary>Shows a buff. Only updates what has changed.</summary>
    public void SetData(CombatBuffData buff)
    {
        if (template != buff.buffTemplate)
        {
            template = buff.buffTemplate;
            icon.Color = template!.spriteColor;
            icon.Sprite = Icons.Get(template.sprite);
        }
        if (stack != buff.stack)
            txStack.Text = (stack = buff.stack) > 1 ? $"{stack}" : "";
        var seconds = ShownBuffs.SecondsLeft(buff);
        elapsedShade.Node.Active = buff.buffDuring > 0;
        // The shade covers the elapsed part: with 30 of 120 seconds left, that is 0.75 of the
        // height. The condition also keeps a duration of 0 out of the division.
        if (buff.buffDuring > 0)
            elapsedShade.AnchorMax = elapsedShade.AnchorMax with { Y = Math.Clamp(1 - seconds / buff.buffDuring, 0, 1) };
        // The time left as a single number: minutes are negative.
        int? timeLeft = seconds <= 0 ? null : seconds < 60 ? (int)MathF.Round(seconds) : -(int)MathF.Round(seconds / 60);
        // The sign keeps 5 seconds and 5 minutes apart, so one comparison also notices a change of
        // unit. 59 seconds give 59, and 100 seconds give -2, shown as "2m".
        if (shownTimeLeft != timeLeft)
            txTimeLeft.Text = (shownTimeLeft = timeLeft) switch { null => "", >= 0 => $"{timeLeft}", _ => $"{-timeLeft}m" };
    }

    protected override Node Build()
    {
        icon = ItemSlot(Size);
        txStack = icon.Count.Outlined().Pin(1, 1, -3, 2);
        txTimeLeft = Text("", Theme.SmallText).Bold().OneLine().Outlined().Pin(0.5f, 0, 0, -8);
        txStack.FontSize = 22;
        elapsedShade = Layer().Background(shadeStyle).Stretch(3);
        return Layer(icon, elapsedShade, txStack, txTimeLeft).Size(Size, Size);
    }
}
