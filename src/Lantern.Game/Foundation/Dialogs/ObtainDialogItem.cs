/*
 * Displays a gained thing as an icon with a line of text: Build creates both controls once, and
 * each SetData call refills them and starts the slide-in.
 */
using Lantern.Engine.Animation;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>One notice of something gained.</summary>
public sealed class ObtainDialogItem : Component
{
    static readonly PanelStyle ground = new() { Fill = Theme.Night.WithAlpha(0.8f), Border = Theme.Line.WithAlpha(0.8f), Radius = 999 };

    Image image = null!;
    Label txContent = null!;

    /// <summary>It slides in, also when it is used again.</summary>
    public void SetData(string textString, Sprite? sprite, Color color)
    {
        txContent.Text = textString;
        image.Sprite = sprite;
        image.Color = color;
        // Set on each call, because an earlier use without a sprite may have switched the icon
        // off.
        image.Node.Active = sprite is not null;
        // At a share of 0.25 the row is 45 units from its rest position and a quarter opaque; at 1
        // it rests there, fully opaque.
        this.Tween(0.2f, share => Node.Pose = Pose.Rest with { Shift = new(60 * (1 - share), 0), Tint = Color.White.WithAlpha(share) });
    }

    protected override void Wake() => GetComponent<Panel>()!.CatchesPointer = false;

    protected override Node Build() => Row(image = Icon("", 36), txContent = Text("", 26).OneLine())
        .Spacing(10).Padding(new Insets(20, 8)).Height(56).On(ground);
}
