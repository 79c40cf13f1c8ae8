using System.Numerics;
using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Game.Combat.Show;

/// <summary>
/// The figure of a fighter or of something else on the stage, drawn like a leather shadow puppet. It animates the actions that it is given; the fight never
/// reads from it. <see cref="ShadowStage"/> creates and reuses figures.
/// </summary>
public sealed partial class Figure
{
    /// <summary>World units per unit of the drawing, for a figure as large as a man.</summary>
    internal const float BaseScale = 0.03f;

    const float MaxNumberHeight = 3.4f;

    FigureKind kind = null!;
    FigureAction action;
    float age;

    /// <param name="number">Shifts the animations, so that figures don't breathe in step.</param>
    internal Figure(int number) => standClock = walkClock = number * 0.618f;

    internal PaintedCutout Painted { get; private set; } = null!;
    internal Stance Stance { get; } = new();

    /// <summary>Factor for the size, less than 1 while there are many figures.</summary>
    internal float CrowdScale { get; set; }

    /// <summary>World units per unit of the drawing.</summary>
    internal float DrawingScale => Painted.DrawingScale * CrowdScale;

    /// <summary>Real position of the feet, before figures are moved apart.</summary>
    public Vector2 RealPosition { get; set; }

    /// <summary>Position of the feet, after figures have been moved apart.</summary>
    public Vector2 Position => RealPosition + Offset;

    internal Vector2 Offset { get; set; }

    /// <summary>The offset in the previous frame.</summary>
    internal Vector2 PreviousOffset { get; set; }

    /// <summary>Whether the figure should face left. It may flip a moment later.</summary>
    public bool ShouldFaceLeft { get; set; }

    /// <summary>Vector by which the body has moved when an attack lands, in world units. Afterwards the body returns.</summary>
    internal Vector2 Lunge { get; set; }

    /// <summary>Where the body and its shadow are drawn: at <see cref="Position"/>, except during a lunge.</summary>
    internal Vector2 BodyPosition => Position + lungeOffset;

    /// <summary>Whether this is a boss, whose skills are announced and whose death has special effects.</summary>
    public bool IsBoss { get; set; }

    /// <summary>Rises from 0 to 1 while a boss prepares a skill, and is 0 again once the skill takes effect.</summary>
    internal float SkillPreparation => IsBoss && action is (FigureAction.Cast or FigureAction.Shoot or FigureAction.Strike) && Progress < 1 ? Progress : 0;

    /// <summary>Colour of the fighter's side.</summary>
    public Color SideColor { get; set; } = Theme.Cinnabar;

    /// <summary>False for obstacles, NPCs and other scenery, which have no health bar.</summary>
    public bool IsFighter { get; set; } = true;

    /// <summary>Remaining health, from 0 to 1.</summary>
    public float Health { get; set; } = 1;

    public bool HidesHealth { get; set; }

    /// <summary>Value of all shields, as a share of the maximum health.</summary>
    public float Shield { get; set; }

    /// <summary>Combo points, shown as sparks below the health bar.</summary>
    public int ComboPoints { get; set; }

    /// <summary>Effect of the normal attack; null for a plain spark.</summary>
    public EffectTemplate? AttackEffect => kind.AttackEffect;

    /// <summary>Height of the head above the feet, in world units.</summary>
    public float Height => Painted.Cutout.Height * DrawingScale;

    /// <summary>Width that the figure needs; 1 = that of a man.</summary>
    internal float RelativeWidth => Painted.Cutout.Clearance * DrawingScale / (22 * BaseScale);

    /// <summary>How far back the figure stands, for sorting. Large figures count as further back, so that they don't hide figures at their feet.</summary>
    internal float Depth => Position.Y + ExtraDepth;

    internal float ExtraDepth => Math.Max(0, RelativeWidth - 1.4f) * 0.6f;

    /// <summary>Whether the figure is drawn over ordinary ones. This keeps the party visible among many opponents.</summary>
    public bool IsInFront { get; set; }

    /// <summary>
    /// How strongly the figure and others move each other aside, from 0 to 1. It is 0 while the player leads the figure, so that it walks past the others,
    /// and rises gradually afterwards, so that no figure moves suddenly.
    /// </summary>
    internal float PushFactor { get; set; }

    /// <summary>Left and right end of the ground that the figure covers, relative to its position.</summary>
    internal (float Left, float Right) Footing
    {
        get
        {
            var (middle, reach) = (Painted.Cutout.Footing.Middle * DrawingScale * Facing, Painted.Cutout.Footing.Reach * DrawingScale);
            return (middle - reach, middle + reach);
        }
    }

    /// <summary>Height above the feet from which numbers rise. It is limited, so that they stay in view on large figures.</summary>
    internal float NumberHeight => Math.Min(Height, MaxNumberHeight);

    internal Caption? Name { get; private set; }
    internal Caption? Speech { get; private set; }

    /// <summary>Number of the party member, shown beside the health bar.</summary>
    internal Caption? Mark { get; private set; }

    /// <summary>Falls gradually to <see cref="Health"/> after a hit, so that the bar shows how much the hit has cost.</summary>
    internal float TrailingHealth { get; private set; }

    /// <summary>Returns whether the figure or its name covers a point.</summary>
    internal bool Covers(Vector2 point)
    {
        const float HalfWidth = 1.1f, NameHeight = 0.5f;
        var (x, y) = (point.X - Position.X, point.Y - Position.Y);
        return MathF.Abs(x) < HalfWidth * RelativeWidth && y > 0 && y < Height + NameHeight;
    }

    internal bool IsAlive => action != FigureAction.Die;

    /// <summary>Brightness of the flash after a hit, from 1 down to 0.</summary>
    internal float Flash { get; private set; }

    /// <summary>Sets the name above the figure; an empty text removes it.</summary>
    public void SetName(string name) => Name = CaptionFor(Name, name);

    public void SetMark(string mark) => Mark = CaptionFor(Mark, mark);

    /// <summary>Shows a short text above the figure until another one replaces it; an empty text removes it.</summary>
    public void Say(string text) => Speech = CaptionFor(Speech, text);

    /// <param name="speed">World units per second, negative for steps backwards. The legs move accordingly; at 0 the figure stands.</param>
    public void Walk(float speed) => walkSpeed = speed;

    /// <summary>
    /// Starts an action, without a lunge, in place of the current one. Its hit lands after <paramref name="hitSeconds"/>, and it ends after
    /// <paramref name="endSeconds"/>.
    /// </summary>
    public void Act(FigureAction newAction, float hitSeconds, float endSeconds) =>
        (action, actionSeconds, hitTime, endTime, Lunge) = (newAction, 0, Math.Max(hitSeconds, 0.01f), endSeconds, Vector2.Zero);

    public void Act(FigureAction newAction, in AnimationTimes times, float stepSeconds) => Act(newAction, times.Hit * stepSeconds, times.End * stepSeconds);

    /// <summary>Shows that the figure is hit: it flashes, flinches and pauses briefly.</summary>
    /// <param name="strength">From 0 to 1.</param>
    public void Flinch(float strength = 1)
    {
        Flash = Math.Min(1, 0.5f + strength * 0.5f);
        flinch = Math.Max(flinch, strength);
        Pause(0.03f + 0.03f * strength);
    }

    /// <summary>Stops the animation for some seconds, for example to emphasize a hit.</summary>
    public void Pause(float forSeconds) => pauseSeconds = Math.Max(pauseSeconds, forSeconds);

    internal void Begin(FigureKind newKind, PaintedCutout painted)
    {
        (kind, Painted) = (newKind, painted);
        (action, walkSpeed, flinch, pauseSeconds, age, Flash) = (FigureAction.None, 0, 0, 0, 0, 0);
        (Offset, CrowdScale, Lunge, lungeOffset) = (Vector2.Zero, 1, Vector2.Zero, Vector2.Zero);
        // A facing of 0 makes the figure unfold from zero width.
        (ShouldFaceLeft, facesLeft, facing, IsFighter, IsInFront, IsBoss, PushFactor) = (false, false, 0, true, false, false, 1);
        (Name, Speech, Mark, Health, TrailingHealth, Shield, ComboPoints) = (null, null, null, 1, 1, 0, 0);
        Stance.Clear();
    }

    static Caption? CaptionFor(Caption? caption, string text) => caption?.Says(text) == true ? caption : Caption.Of(text);
}
