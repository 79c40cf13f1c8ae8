using System.Numerics;
using Lantern.Engine.Animation;

namespace Lantern.Game.Look.Scenery;

/// <summary>What a hit takes or a healing gives, in the world: it springs out of its object's place, rises, fades and is hidden.</summary>
public sealed class HitNumber : Component
{
    const string Rise = "Rise", Number = "Number";

    static readonly AnimationSet animation = new AnimationSet().On(Rise, new AnimationClip(1)
        .Move(Number,
            new PoseKey(0) { Scale = new Vector2(0.4f) },
            new PoseKey(0.1f, Ease.Out) { Scale = new Vector2(1.25f), Shift = new Vector2(0, 0.2f) },
            new PoseKey(0.2f) { Shift = new Vector2(0, 0.3f) },
            new PoseKey(0.65f, Ease.Linear) { Shift = new Vector2(0, 0.6f) },
            new PoseKey(1, Ease.In) { Shift = new Vector2(0, 1), Tint = Color.White.WithAlpha(0) })
        .At<HitNumber>(1, static number => number.Node.Active = false));

    Label label = null!;
    Animator animator = null!;

    /// <summary>Shows another number from the start, whatever it showed before.</summary>
    /// <param name="size">In world units; critical hits are larger.</param>
    public void Show(string number, Color color, float size = 0.85f)
    {
        label.Text = number;
        label.FontSize = size;
        label.Gradient = new Gradient(Color.Lerp(color, Color.White, 0.45f), color);
        label.Outline = new Outline(Color.Lerp(color, Theme.Night, 0.88f), size * 0.09f);
        Node.Active = true;
        animator.SetTrigger(Rise);
        animator.Evaluate(0);
    }

    protected override Node Build()
    {
        var root = new Node(nameof(HitNumber));
        var part = new Node(Number);
        root.Add(part);
        label = part.AddComponent<Label>();
        label.IsBold = true;
        label.Align = Align.Center;
        label.Order = int.MaxValue;
        animator = root.AddComponent<Animator>();
        animator.Set = animation;
        return root;
    }
}
