using System.Numerics;
using Lantern.Engine.Animation;

namespace Lantern.Game.Look;

/// <summary>Shows the state of a control: brighter under the pointer, smaller when pressed, darker when disabled.</summary>
sealed class PressEffect : Component
{
    public static readonly Pose Disabled = Pose.Rest with { Tint = new Color(0.6f, 0.6f, 0.6f) };

    /// <summary>For golden buttons: greyer, and bright enough to read their dark captions.</summary>
    static readonly Pose disabledMain = Pose.Rest with { Tint = new Color(0.6f, 0.63f, 0.72f) };

    static readonly Pose hovered = Pose.Rest with { Tint = new Color(1.12f, 1.12f, 1.12f) };
    static readonly Pose pressed = Pose.Rest with { Scale = new Vector2(0.96f), Tint = new Color(0.88f, 0.88f, 0.88f) };

    Control control = null!;

    /// <summary>The pose for the current state of the control.</summary>
    public Pose Target { get; private set; } = Pose.Rest;

    public void Init(Control control)
    {
        this.control = control;
        control.StateChanged += Show;
    }

    void Show()
    {
        var next = !control.Interactable ? GetComponent<Panel>()?.Style == Theme.PrimaryButton ? disabledMain : Disabled
            : control.IsPressed ? pressed : control.IsHovered ? hovered : Pose.Rest;
        if (next == Target)
            return;
        var start = Node.Pose;
        Target = next;
        this.Tween(0.12f, t => Node.Pose = start with
        {
            Scale = Vector2.Lerp(start.Scale, next.Scale, t),
            Tint = Color.Lerp(start.Tint, next.Tint, t),
        }, key: nameof(PressEffect));
    }
}
