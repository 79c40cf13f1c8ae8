using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.Role;

/// <summary>A hero as a puppet of the shadow play. Dressed anew it turns, thin as leather, and comes back as another one.</summary>
public sealed class HeroFigure : Component
{
    const string Part = "Puppet";

    static readonly AnimationClip change = new AnimationClip(0.26f)
        .Move(Part, new PoseKey(0.12f, Ease.In) { Scale = new Vector2(0, 1) }, new PoseKey(0.26f, Ease.Out))
        .At<HeroFigure>(0.12f, static figure => figure.Dress());

    FigureView puppet = null!;
    ClipPlayer player = null!;
    (int Job, int Skin) role;

    /// <inheritdoc cref="FigureView.Reflection"/>
    public float Reflection { set => puppet.Reflection = value; }

    /// <summary>Stands still when it is not.</summary>
    public bool IsAlive { get => puppet.IsAlive; set => puppet.IsAlive = value; }

    public void SetData(int job, int skin)
    {
        if (role == (job, skin))
            return;
        role = (job, skin);
        if (!IsShown)
            return;
        if (puppet.Look is null || !IsAlive)
            Dress();
        else
            player.Play(change);
    }

    /// <summary>It may have been hidden in the middle of a change.</summary>
    protected override void OnEnable() => Dress();

    /// <summary>A job that the game's data doesn't know shows nothing.</summary>
    void Dress() => puppet.Look = ScriptObjectManager.GetInstance().GetJobTemplate(role.Job)?.GetLook(role.Skin);

    protected override Node Build()
    {
        // It moves around its feet.
        var part = Layer().Stretch().Named(Part);
        part.Pivot = new Vector2(0.5f, 0);
        puppet = part.Node.AddComponent<FigureView>();
        var root = Layer(part);
        player = root.Node.AddComponent<ClipPlayer>();
        return root;
    }
}
