using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.Role;

/// <summary>
/// A hero as a puppet of the shadow play. The trigger "Change" dresses it for the job and skin that the parameters "JobIndex" and
/// "SkinIndex" name: it turns, thin as leather, and comes back as another one.
/// </summary>
public sealed class HeroFigure : Component
{
    const string Change = "Change", JobIndex = "JobIndex", SkinIndex = "SkinIndex", Part = "Puppet";

    static readonly AnimationSet animation = new AnimationSet()
        .On(Change, new AnimationClip(0.26f)
            .Move(Part, new PoseKey(0.12f, Ease.In) { Scale = new Vector2(0, 1) }, new PoseKey(0.26f, Ease.Out))
            .At<HeroFigure>(0.12f, static figure => figure.Dress()));

    FigureView puppet = null!;
    Animator animator = null!;

    /// <inheritdoc cref="FigureView.Reflection"/>
    public float Reflection { set => puppet.Reflection = value; }

    /// <summary>Stands still when it is not.</summary>
    public bool IsAlive { get => puppet.IsAlive; set => puppet.IsAlive = value; }

    public void SetData(int job, int skin)
    {
        if (animator.GetInt(JobIndex) == job && animator.GetInt(SkinIndex) == skin)
            return;
        animator.SetInt(JobIndex, job);
        animator.SetInt(SkinIndex, skin);
        if (!IsShown)
            return;
        if (puppet.Look is null || !IsAlive)
            Dress();
        else
            animator.SetTrigger(Change);
    }

    protected override void Wake() => animator.Set = animation;

    /// <summary>It may have been hidden in the middle of a change.</summary>
    protected override void OnEnable() => Dress();

    /// <summary>A job that the game's data doesn't know shows nothing.</summary>
    void Dress()
    {
        var job = ScriptObjectManager.GetInstance().GetJobTemplate(animator.GetInt(JobIndex));
        puppet.Look = job?.GetLook(animator.GetInt(SkinIndex));
    }

    protected override Node Build()
    {
        // It moves around its feet.
        var part = Layer().Stretch().Named(Part);
        part.Pivot = new Vector2(0.5f, 0);
        puppet = part.Node.AddComponent<FigureView>();
        var root = Layer(part);
        animator = root.Node.AddComponent<Animator>();
        return root;
    }
}
