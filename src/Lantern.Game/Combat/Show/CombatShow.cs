using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Combat.Show;

/// <summary>
/// Shows the fight on the shadow stage: it looks at fighters, pets and areas once a frame and gives each its figure. The fight
/// knows nothing of it.
/// </summary>
public sealed partial class CombatShow : SceneSingleton<CombatShow>, ICombatShow, IFrameStep, ITranslated
{
    /// <summary>An area of radius 1 reaches so far to the sides.</summary>
    const float AreaReach = 0.58f;

    /// <summary>The middle of the field lies below that of the picture, so that its far edge is where the ground ends.</summary>
    const float FieldMiddle = -0.8f;

    readonly Dictionary<CombatModule, Actor> actors = [];
    readonly Stack<Actor> unused = [];
    ShadowStage stage = null!;
    int count;

    public FramePhase FramePhase => FramePhase.Animate;

    internal ShadowStage Stage => stage;

    /// <summary>What of the field is seen at a point of the world.</summary>
    public static Vector2 FieldAt(Vector2 point) => point with { Y = point.Y - FieldMiddle };

    /// <summary>Who of these sides is seen nearest to there. Where many fight, that isn't always who stands there.</summary>
    public CombatMod? FighterAt(Vector2 point, CombatTag[] sides) => actors
        .Where(actor => sides.Contains(actor.Key.GetCombat().GetTag()) && !actor.Key.GetCombat().IsDead())
        .OrderBy(actor => Vector2.DistanceSquared(FieldAt(point), actor.Value.PlaceOf(EffectAnchor.Center))).FirstOrDefault().Key?.GetCombat();

    internal Figure? FigureOf(CombatMod fighter) => actors.GetValueOrDefault(fighter.GetCombatModule())?.Figure;

    public void Appear(CombatModule module)
    {
        if (actors.ContainsKey(module))
            Leave(module);
        var actor = unused.TryPop(out var used) ? used : new Actor();
        actor.Begin(module, stage.Enter(module.Template), count++);
        actors.Add(module, actor);
    }

    public void Leave(CombatModule module)
    {
        if (!actors.Remove(module, out var actor))
            return;
        stage.Leave(actor.Figure);
        unused.Push(actor);
    }

    /// <summary>Paints a fighter ahead, so that it costs no time when it comes.</summary>
    public void Prepare(CombatModuleTemplate look) => stage.Prepare(look);

    public void CreateEffect(int index, CombatMod user, Vector2 targetPosition)
    {
        var own = index == 0 && actors.TryGetValue(user.GetCombatModule(), out var actor) ? actor.Figure.Blow : null;
        if ((own ?? ScriptObjectManager.GetInstance().GetEffectTemplate(index)) is { } effect)
            CreateEffect(effect, user.GetPosition(), targetPosition);
    }

    public void CreateEffect(EffectTemplate template, Vector2 userPosition, Vector2 targetPosition, float scale = 1)
    {
        var (user, target) = (FindAt(userPosition), FindAt(template.IsUserEffect ? userPosition : targetPosition));
        var place = (target?.PlaceOf(template.effectAnchor) ?? targetPosition) + OffsetOf(template, userPosition.X > targetPosition.X);
        stage.Show(template, user?.Figure.Place ?? userPosition, place, scale == 1 ? 1 : scale * AreaReach);
        if (target is not null)
            stage.AwaitFlight(template, target.Figure);
    }

    public void CreateWarning(AoeEffect area, Vector2 position, float size, float seconds) =>
        stage.Show(!area.Detail.useDefaultEffect ? area.Detail.areaEffect! : IsHostile(area) ? warning : aim, position, position, size * AreaReach, seconds);

    public void CreateNumber(CombatMod target, DamageNumberColor color, int damage, Vector2 position)
    {
        // A heal too weak to restore anything hasn't been dodged.
        if (damage == 0 && NumberLook.Of(color).IsGain)
            return;
        if (!actors.TryGetValue(target.GetCombatModule(), out var actor) || !target.GetCombatModule().Serves(target))
            stage.ShowNumber(color, damage, position);
        else if (NumberLook.IsQuiet(color))
            stage.ShowNumber(color, damage, actor.Figure.Place + position - target.GetPosition());
        else
            stage.ShowNumber(color, damage, actor.Figure);
    }

    public void PlayOnce(int audioIndex) => AudioManager.GetInstance().PlayInFight(SoundLibrary.Effects[audioIndex]);

    public void PlayOnce(string clip) => AudioManager.GetInstance().PlayInFight(SoundLibrary.Find(clip));

    public void FrameStep()
    {
        var delta = App.Clock.Delta;
        foreach (var actor in actors.Values)
            actor.Follow(stage, delta);
        ShowLines();
        ShowAreas();
        ShowPets(delta);
        foreach (var stroller in strollers)
            stroller.Step(delta);
    }

    Vector2 OffsetOf(EffectTemplate template, bool isLeftwards) => template.IsUserEffect
        ? template.userOffset * new Vector2(isLeftwards ? -1 : 1, 1)
        : template.centerOffset + App.Random.InsideUnitCircle * template.randomOffsetRadius;

    /// <summary>Who stands there, or is hit there. Figures are seen a little aside of where their fighters stand.</summary>
    Actor? FindAt(Vector2 position)
    {
        const float Near = 0.01f;
        foreach (var actor in actors.Values)
            if (actor.IsAt(position, Near))
                return actor;
        return null;
    }

    /// <summary>Whoever fights already gets a figure, too.</summary>
    protected override void OnEnable()
    {
        var fight = CombatManager.GetInstance();
        fight.Show = this;
        foreach (var side in Enum.GetValues<CombatTag>())
            foreach (var combat in fight.GetCombatMods(side))
                Appear(combat.GetCombatModule());
    }

    protected override void OnDisable()
    {
        var fight = CombatManager.GetInstance();
        if (fight.Show == this)
            fight.Show = null;
        foreach (var module in actors.Keys.ToArray())
            Leave(module);
    }

    protected override Node Build()
    {
        var root = new Node(nameof(CombatShow)) { LocalPosition = new Vector3(0, FieldMiddle, 0) };
        stage = root.Add<ShadowStage>();
        return root;
    }
}
