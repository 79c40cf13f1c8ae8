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
    const float Moment = 3, BestShare = 0.42f;

    public override float Seconds => Moment;

    public override void Build(Node canvas)
    {
        ScreenFit.GetInstance();
        var world = canvas.App.Scene;
        var place = Shipped.World.mapModuleTemplates.Named("黑林");
        world.Add(Battleground.Of(place));
        world.Attach(new Director { Stage = world.Add<ShadowStage>() });
    }

    sealed class Director : Component, IFixedStep
    {
        const float Pause = 0.1f;

        readonly EffectTemplate[] effects = [.. Shipped.World.effectTemplates];
        readonly float[] next =
            [.. Shipped.World.effectTemplates.Select(static effect => (Moment - BestShare * LengthOf(effect)) % (LengthOf(effect) + Pause))];
        float time;

        public required ShadowStage Stage { get; init; }

        public void FixedStep()
        {
            time += App.Clock.FixedDelta;
            for (var i = 0; i < next.Length; i++)
            {
                if (time < next[i])
                    continue;
                var effect = effects[i];
                var at = new Vector2((i % Columns - Columns / 2) * 2.5f, 8.6f - i / Columns * 2.5f);
                Stage.Show(effect, at - new Vector2(1.6f, 1), at, 0.85f / effect.size);
                next[i] = time + LengthOf(effect) + Pause;
            }
        }

        static float LengthOf(EffectTemplate effect) => effect.frameCount / 60f;
    }
}
