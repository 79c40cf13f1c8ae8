using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Combat.Show;

/// <summary>
/// Displays the fight on a <see cref="ShadowStage"/>, which it updates once per frame from the fighters, pets and areas. The fight doesn't depend on it.
/// </summary>
public sealed partial class CombatShow : SceneSingleton<CombatShow>, ICombatShow, IFrameStep, ITranslated
{
    /// <summary>World units per unit of an area's radius.</summary>
    const float AreaScale = 0.58f;

    /// <summary>
    /// World Y coordinate of the origin of the field, the ground on which fighters stand. It is below the middle of the picture.
    /// </summary>
    const float FieldOriginY = -0.8f;

    readonly Dictionary<CombatModule, ShownFighter> shownFighters = [];
    readonly Stack<ShownFighter> unusedFighters = [];

    /// <summary>Where announced hits are shown, by their position in the fight. The figures around them can shift before the hits land.</summary>
    readonly Dictionary<Vector2, Vector2> announcedPositions = [];
    ShadowStage stage = null!;
    int nextSeed;

    public FramePhase FramePhase => FramePhase.Animate;

    internal ShadowStage Stage => stage;

    /// <summary>Converts a point of the world to a point of the field.</summary>
    public static Vector2 ToField(Vector2 point) => point with { Y = point.Y - FieldOriginY };

    /// <summary>Returns the living fighter of these sides whose figure, not whose real position, is nearest to a point of the world.</summary>
    public CombatMod? FindFighter(Vector2 point, CombatTag[] sides) => shownFighters
        .Where(fighter => sides.Contains(fighter.Key.GetCombat().GetTag()) && !fighter.Key.GetCombat().IsDead())
        .OrderBy(fighter => Vector2.DistanceSquared(ToField(point), fighter.Value.PositionOf(EffectAnchor.Center))).FirstOrDefault().Key?.GetCombat();

    public Figure? FindFigure(CombatMod fighter) => shownFighters.GetValueOrDefault(fighter.GetCombatModule())?.Figure;

    public void Appear(CombatModule module)
    {
        if (shownFighters.ContainsKey(module))
            Leave(module);
        var fighter = unusedFighters.TryPop(out var reused) ? reused : new ShownFighter();
        fighter.Begin(module, stage.Enter(module.Template), nextSeed++);
        shownFighters.Add(module, fighter);
    }

    public void Leave(CombatModule module)
    {
        if (!shownFighters.Remove(module, out var fighter))
            return;
        stage.Leave(fighter.Figure);
        unusedFighters.Push(fighter);
    }

    /// <summary>Puts the figure on the other side of its opponent at once. If it moved there step by step, the other figures would block it.</summary>
    public void ShowLeap(CombatMod user, CombatMod other, Vector2 position)
    {
        if (FindFigure(user) is { } figure && FindFigure(other) is { } foe)
            (figure.RealPosition, figure.Offset) = (position, 2 * foe.Offset - figure.Offset);
    }

    /// <summary>Shows a strike, but only for monsters. Heroes' skills without an animation are blessings, or accompany another hit.</summary>
    public void ShowStrike(CombatMod user)
    {
        const float HitSeconds = 0.08f, EndSeconds = 0.5f;
        if (user.GetTag() is CombatTag.Mob && user.GetCombatModule().GetAnimationModule().Action == FigureAction.None)
            FindFigure(user)?.Act(FigureAction.Strike, HitSeconds, EndSeconds);
    }

    /// <summary>Paints the figure of a fighter in advance, so that its arrival causes no delay.</summary>
    public void Prepare(CombatModuleTemplate look) => stage.Prepare(look);

    public void CreateEffect(int index, CombatMod user, Vector2 targetPosition)
    {
        var attackEffect = index == 0 && shownFighters.TryGetValue(user.GetCombatModule(), out var fighter) ? fighter.Figure.AttackEffect : null;
        if ((attackEffect ?? ScriptObjectManager.GetInstance().GetEffectTemplate(index)) is { } effect)
            CreateEffect(effect, user.GetPosition(), targetPosition);
    }

    public void CreateEffect(EffectTemplate template, Vector2 userPosition, Vector2 targetPosition, float hitSize = 1)
    {
        var (user, target) = (FindShownFighter(userPosition), FindShownFighter(template.IsUserEffect ? userPosition : targetPosition));
        // Sizes other than 1 belong to hits of areas, which can land between fighters.
        var groundPosition = hitSize == 1 || user is null ? targetPosition : ShownPosition(targetPosition, hitSize * AreaScale, user.OpponentSides);
        if (hitSize != 1 && announcedPositions.Remove(targetPosition, out var announced))
            (target, groundPosition) = (null, announced);
        var position = (target?.PositionOf(template.effectAnchor) ?? groundPosition) + OffsetOf(template, userPosition.X > targetPosition.X);
        stage.Show(template, user?.Figure.Position ?? userPosition, position, hitSize == 1 ? 1 : hitSize * AreaScale);
        if (target is not null)
            stage.DelayNumbers(template, target.Figure);
    }

    public void CreateWarning(AoeEffect area, Vector2 position, float size, float seconds)
    {
        var shownPosition = ShownPosition(position, size * AreaScale, AffectedSidesOf(area));
        var effect = !area.Detail.useDefaultEffect ? area.Detail.areaEffect! : IsHostile(area) ? warning : friendlyWarning;
        stage.Show(effect, shownPosition, shownPosition, size * AreaScale, seconds);
        announcedPositions[position] = shownPosition;
    }

    public void CreateNumber(CombatMod target, DamageNumberColor color, int damage, Vector2 position)
    {
        // Otherwise a heal of 0 would be shown as a miss.
        if (damage == 0 && NumberLook.Of(color).IsGain)
            return;
        if (!shownFighters.TryGetValue(target.GetCombatModule(), out var fighter) || !target.GetCombatModule().Serves(target))
            stage.ShowNumber(color, damage, position);
        else if (NumberLook.KeepsPosition(color))
            stage.ShowNumber(color, damage, fighter.Figure.Position + position - target.GetPosition());
        else
            stage.ShowNumber(color, damage, fighter.Figure);
    }

    public void PlayOnce(int audioIndex) => AudioManager.GetInstance().PlayInFight(SoundLibrary.Effects[audioIndex]);

    public void PlayOnce(string clip) => AudioManager.GetInstance().PlayInFight(SoundLibrary.Find(clip));

    public void FrameStep()
    {
        var delta = App.Clock.Delta;
        foreach (var fighter in shownFighters.Values)
            fighter.Update(stage, delta);
        ShowLines();
        ShowAreas();
        ShowPets(delta);
        foreach (var bystander in bystanders)
            bystander.Step(delta);
    }

    Vector2 OffsetOf(EffectTemplate template, bool isTargetLeft) => template.IsUserEffect
        ? template.userOffset * new Vector2(isTargetLeft ? -1 : 1, 1)
        : template.centerOffset + App.Random.InsideUnitCircle * template.randomOffsetRadius;

    /// <summary>Returns the fighter who stands or is hit at this position of the fight, or null. Others may be almost there.</summary>
    ShownFighter? FindShownFighter(Vector2 position)
    {
        ShownFighter? nearest = null;
        var nearestDistanceSq = 0.01f;
        foreach (var fighter in shownFighters.Values)
            if (fighter.DistanceSq(position) is var distanceSq && distanceSq < nearestDistanceSq)
                (nearest, nearestDistanceSq) = (fighter, distanceSq);
        return nearest;
    }

    /// <summary>Adds figures for the fighters that are already in the fight.</summary>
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
        foreach (var module in shownFighters.Keys.ToArray())
            Leave(module);
    }

    protected override Node Build()
    {
        var root = new Node(nameof(CombatShow)) { LocalPosition = new Vector3(0, FieldOriginY, 0) };
        stage = root.Add<ShadowStage>();
        return root;
    }
}
