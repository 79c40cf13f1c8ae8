using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Combat.Show;
using Lantern.Game.Data.Views;
using Lantern.Game.Foundation.Screens;
using Lantern.Game.Look.Scenery;

namespace Lantern.Gallery.Scenes;

/// <summary>All flashes of a fight, each again and again. In a picture the first half is caught early, the second late.</summary>
public sealed class SkillEffects : GalleryScene
{
    const int Columns = 7;

    public override float Seconds => 3;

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
        readonly float[] next = new float[Shipped.World.effectTemplates.Count()];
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
                var at = new Vector2((i % Columns - Columns / 2) * 2.7f, 8.6f - i / Columns * 3.1f);
                Stage.Show(effect, at - new Vector2(1.6f, 1), at, 1 / effect.size);
                next[i] = time + effect.frameCount / 60f + Pause;
            }
        }
    }
}
