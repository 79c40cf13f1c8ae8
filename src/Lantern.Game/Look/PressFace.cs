/*
 * Swaps the style of a control's panel and tweens the pose of its own node whenever the control's
 * state changes. Follow has to come first, because it stores the control that Show reads.
 * SetGround can then replace the pair of styles at any time and applies them at once.
 */
using System.Numerics;
using Lantern.Engine;
using Lantern.Engine.Animation;
using Lantern.Engine.Scene;
using Lantern.Engine.Widgets;

namespace Lantern.Game.Look;

/// <summary>Shows what a control is up to: it lights up below the pointer, sinks when pressed and fades when it can't be used.</summary>
sealed class PressFace : Component
{
    static readonly Pose pressed = Pose.Rest with { Scale = new Vector2(0.96f) };
    static readonly Pose unusable = Pose.Rest with { Tint = Color.White.WithAlpha(0.4f) };

    Control control = null!;
    Panel? ground;
    PanelStyle normal = null!;
    PanelStyle lit = null!;

    public void Follow(Control control, Panel? ground)
    {
        this.control = control;
        this.ground = ground;
        control.StateChanged += Show;
        if (ground is not null)
            SetGround(ground.Style);
    }

    public void SetGround(PanelStyle style)
    {
        normal = style;
        lit = Theme.Lit(style);
        Show();
    }

    void Show()
    {
        if (ground is not null)
            ground.Style = control is { IsHovered: true, Interactable: true } ? lit : normal;
        // Being unusable wins over being pressed. The light of the panel depends on hovering
        // alone, so a control pressed under the pointer stays lit while it shrinks.
        var target = !control.Interactable ? unusable : control.IsPressed ? pressed : Pose.Rest;
        var start = Node.Pose;
        if (start == target)
            return;
        // Blends from the pose of this moment, so a release at scale 0.98 grows from there, not
        // from 0.96.
        this.Tween(0.12f, t => Node.Pose = start with
        {
            Scale = Vector2.Lerp(start.Scale, target.Scale, t),
            Tint = Color.Lerp(start.Tint, target.Tint, t),
        }, name: nameof(PressFace));
    }
}
