using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.Role;

/// <summary>Shows a hero in a skin. When job or skin changes while the figure is visible, it flips around and comes back with the new look.</summary>
public sealed class HeroFigure : Component
{
    const string FigureName = "Puppet";

    static readonly AnimationClip flip = new AnimationClip(0.26f)
        .Move(FigureName, new PoseKey(0.12f, Ease.In) { Scale = new Vector2(0, 1) }, new PoseKey(0.26f, Ease.Out))
        .CallAt<HeroFigure>(0.12f, static figure => figure.ApplyLook());

    FigureView figureView = null!;
    ClipPlayer player = null!;
    (int Job, int Skin) shown;
    int firstFrame;

    /// <inheritdoc cref="FigureView.ReflectionOpacity"/>
    public float Reflection { set => figureView.ReflectionOpacity = value; }

    /// <inheritdoc cref="FigureView.IsAnimated"/>
    public bool IsAnimated { get => figureView.IsAnimated; set => figureView.IsAnimated = value; }

    public void SetData(int job, int skin)
    {
        if (shown == (job, skin))
            return;
        shown = (job, skin);
        if (!IsShown)
            return;
        if (figureView.Look is null || !IsAnimated || firstFrame == App.Clock.FrameCount)
            ApplyLook();
        else
            player.Play(flip);
    }

    /// <summary>Sets the look without an animation, because the figure may have been hidden in the middle of one.</summary>
    protected override void OnEnable()
    {
        firstFrame = App.Clock.FrameCount;
        ApplyLook();
    }

    /// <summary>Sets the look of the current job and skin. Shows nothing if the game data doesn't contain the job.</summary>
    void ApplyLook() => figureView.Look = ScriptObjectManager.GetInstance().GetJobTemplate(shown.Job)?.GetLook(shown.Skin);

    protected override Node Build()
    {
        // The animation scales the figure around its feet.
        var figure = Layer().Stretch().Named(FigureName);
        figure.Pivot = new Vector2(0.5f, 0);
        figureView = figure.Node.AddComponent<FigureView>();
        var root = Layer(figure);
        player = root.Node.AddComponent<ClipPlayer>();
        return root;
    }
}
