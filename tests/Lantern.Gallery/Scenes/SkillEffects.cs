using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Combat.Show;
using Lantern.Game.Look.Scenery;
using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>All effects of fights, each repeated again and again. In the picture, each has reached the same share of its duration.</summary>
public sealed class SkillEffects : GalleryScene
{
    const int Columns = 7;

    /// <summary>Seconds until the picture is taken, and the share of its duration that each effect has reached then.</summary>
    const float PictureTime = 3, BestProgress = 0.42f;

    public override float PictureSeconds => PictureTime;

    public override void Build(Node canvas)
    {
        ScreenFit.GetInstance();
        var world = canvas.App.Scene;
        var template = Shipped.Data.mapModuleTemplates.Named("黑林");
        world.Add(Battleground.Of(template));
        world.Attach(new Director { Stage = world.Add<ShadowStage>() });
    }

    sealed class Director : Component, IFixedStep
    {
        const float PauseSeconds = 0.1f;

        readonly EffectTemplate[] effects = [.. Shipped.Data.effectTemplates];
        readonly float[] nextStarts =
            [.. Shipped.Data.effectTemplates.Select(static effect => (PictureTime - BestProgress * DurationOf(effect)) % (DurationOf(effect) + PauseSeconds))];
        float time;

        public required ShadowStage Stage { get; init; }

        public void FixedStep()
        {
            time += App.Clock.FixedDelta;
            for (var i = 0; i < nextStarts.Length; i++)
            {
                if (time < nextStarts[i])
                    continue;
                var effect = effects[i];
                var position = new Vector2((i % Columns - Columns / 2) * 2.5f, 8.6f - i / Columns * 2.5f);
                Stage.Show(effect, position - new Vector2(1.6f, 1), position, 0.85f / effect.size);
                nextStarts[i] = time + DurationOf(effect) + PauseSeconds;
            }
        }

        static float DurationOf(EffectTemplate effect) => effect.frameCount / 60f;
    }
}
