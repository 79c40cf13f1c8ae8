using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Game.Look.Scenery;

namespace Lantern.Game.Role;

/// <summary>
/// A hero as a puppet of the shadow play. The trigger "Change" dresses it for the job and skin that the parameters "JobIndex" and
/// "SkinIndex" name: it turns, thin as leather, and comes back as another one.
/// </summary>
public sealed class HeroFigure : Component
{
    const string Change = "Change", JobIndex = "JobIndex", SkinIndex = "SkinIndex", Part = "Puppet";

    static readonly AnimationClip breath = new AnimationClip(3.6f) { Loops = true }
        .Move(Part, new PoseKey(1.8f) { Scale = new Vector2(1, 1.012f), Turn = 0.5f }, new PoseKey(3.6f));

    static readonly AnimationSet animation = new AnimationSet { Rest = static _ => breath }
        .On(Change, new AnimationClip(0.26f)
            .Move(Part, new PoseKey(0.12f, Ease.In) { Scale = new Vector2(0, 1) }, new PoseKey(0.26f, Ease.Out))
            .At<HeroFigure>(0.12f, static figure => figure.Dress()));

    Puppet puppet = null!;
    Animator animator = null!;

    /// <inheritdoc cref="Puppet.Reflection"/>
    public float Reflection { set => puppet.Reflection = value; }

    /// <summary>Stands still when it is not.</summary>
    public bool IsAlive { get => animator.Enabled; set => animator.Enabled = value; }

    public void SetData(int job, int skin)
    {
        if (animator.GetInt(JobIndex) == job && animator.GetInt(SkinIndex) == skin)
            return;
        animator.SetInt(JobIndex, job);
        animator.SetInt(SkinIndex, skin);
        if (!IsShown)
            return;
        if (puppet.Picture is null || !IsAlive)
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
        var skin = job?.GetSkin(animator.GetInt(SkinIndex));
        puppet.Picture = job is null ? null : Icons.Get(skin?.illustration ?? job.defaultIllustration);
        puppet.Dye = (skin?.combatModuleTemplate ?? job?.combatModuleTemplate)?.color ?? Theme.Ink;
    }

    protected override Node Build()
    {
        // It moves around its feet.
        var part = Layer().Stretch().Named(Part);
        part.Pivot = new Vector2(0.5f, 0);
        puppet = part.Node.AddComponent<Puppet>();
        var root = Layer(part);
        animator = root.Node.AddComponent<Animator>();
        return root;
    }
}
