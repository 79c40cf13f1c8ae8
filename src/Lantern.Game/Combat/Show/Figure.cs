using System.Numerics;
using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Game.Combat.Show;

/// <summary>
/// A fighter as it is seen: a cut-out figure that is told what to do and does it in its own way. It only shows; the fight never
/// asks it anything. <see cref="ShadowStage"/> makes it and uses it again. How it moves is in Figure.Moves.cs.
/// </summary>
public sealed partial class Figure
{
    /// <summary>World units to one of the drawing, for a figure as large as a man.</summary>
    internal const float UnitsPerPoint = 0.03f;

    const float TallestNumbers = 3.4f;

    FigureKind kind = null!;
    FigureAction action;
    float age;

    /// <param name="number">Those who come together don't breathe together.</param>
    internal Figure(int number) => seconds = strideSeconds = number * 0.618f;

    internal Dressed Dressed { get; private set; } = null!;
    internal Stance Stance { get; } = new();

    /// <summary>Less than 1 while it stands in a swarm.</summary>
    internal float Scale { get; set; }

    /// <summary>World units to one of the drawing.</summary>
    internal float Size => Dressed.Size * Scale;

    /// <summary>Where its feet would stand if nobody was in the way.</summary>
    public Vector2 Goal { get; set; }

    /// <summary>Where it is seen: close to its goal, but never quite behind another one.</summary>
    public Vector2 Place => Goal + Aside;

    internal Vector2 Aside { get; set; }

    /// <summary>Looks to the left.</summary>
    public bool IsMirrored { get; set; }

    /// <summary>A boss: all see what it is about to do, and how it falls.</summary>
    public bool IsGreat { get; set; }

    /// <summary>From 0 to 1 while a great one gathers strength for a skill, and back at once when it has let go.</summary>
    internal float Wrath => IsGreat && action is (FigureAction.Cast or FigureAction.Shoot or FigureAction.Strike) && ActionTime < 1 ? ActionTime : 0;

    /// <summary>The colour of its side.</summary>
    public Color Side { get; set; } = Theme.Cinnabar;

    /// <summary>Others have no health to show.</summary>
    public bool IsFighter { get; set; } = true;

    /// <summary>What is left of its health, from 0 to 1.</summary>
    public float Health { get; set; } = 1;

    /// <summary>Its health is told elsewhere.</summary>
    public bool HidesHealth { get; set; }

    /// <summary>What its shields hold, compared with its whole health.</summary>
    public float Shield { get; set; }

    /// <summary>Combo points, shown as sparks below its health.</summary>
    public int Sparks { get; set; }

    /// <summary>What its normal attack leaves in the air; nothing for a plain spark.</summary>
    public EffectTemplate? Blow => kind.Blow;

    /// <summary>From its feet to the top of its head, in world units.</summary>
    public float Height => Dressed.Cutout.Height * Size;

    /// <summary>The room it needs, compared with a man's.</summary>
    internal float Breadth => Dressed.Cutout.Room * Size / (22 * UnitsPerPoint);

    /// <summary>What is far away is drawn first. The great stand back a little, so that they hide nobody at their feet.</summary>
    internal float Depth => Place.Y + StepBack;

    internal float StepBack => Math.Max(0, Breadth - 1.4f) * 0.6f;

    /// <summary>Drawn over all others, wherever it stands: so nobody loses sight of the party, however many foes there are.</summary>
    public bool IsInFront { get; set; }

    /// <summary>The ends of what it covers of the ground, seen from its place.</summary>
    internal (float Left, float Right) Footing
    {
        get
        {
            var (middle, reach) = (Dressed.Cutout.Footing.Middle * Size * Facing, Dressed.Cutout.Footing.Reach * Size);
            return (middle - reach, middle + reach);
        }
    }

    /// <summary>Where numbers rise from, above its feet: the great are hit where they can be seen.</summary>
    internal float NumberHeight => Math.Min(Height, TallestNumbers);

    internal Tag? Name { get; private set; }
    internal Tag? Speech { get; private set; }

    /// <summary>Tells the members of a party apart.</summary>
    internal Tag? Mark { get; private set; }

    /// <summary>Follows the health a moment later, so that one sees what a blow has taken.</summary>
    internal float LateHealth { get; private set; }

    /// <summary>With the name above it.</summary>
    internal bool Covers(Vector2 point)
    {
        const float HalfWidth = 1.1f, NameRoom = 0.5f;
        var (x, y) = (point.X - Place.X, point.Y - Place.Y);
        return MathF.Abs(x) < HalfWidth * Breadth && y > 0 && y < Height + NameRoom;
    }

    internal bool IsAlive => action != FigureAction.Die;

    /// <summary>From 1 at a hit to 0 shortly after.</summary>
    internal float Flash { get; private set; }

    /// <summary>Nothing for those who need no name.</summary>
    public void SetName(string name) => Name = Change(Name, name);

    public void SetMark(string mark) => Mark = Change(Mark, mark);

    /// <summary>A few words over its head, until nothing takes their place.</summary>
    public void Say(string words) => Speech = Change(Speech, words);

    /// <param name="speed">World units a second; its steps keep pace. At 0 it stands.</param>
    public void Walk(float speed) => walkSpeed = speed;

    /// <summary>Begins to do something, whatever it did before. The blow falls and the end comes after these seconds.</summary>
    public void Act(FigureAction what, float blowSeconds, float endSeconds) =>
        (action, actionSeconds, blowAt, endAt) = (what, 0, Math.Max(blowSeconds, 0.01f), endSeconds);

    public void Act(FigureAction what, in AnimationTimes times, float stepSeconds) => Act(what, times.Blow * stepSeconds, times.End * stepSeconds);

    /// <summary>It was hit: it flashes, jolts and stands still for a moment.</summary>
    public void Hit(float strength = 1)
    {
        Flash = Math.Min(1, 0.5f + strength * 0.5f);
        flinch = Math.Max(flinch, strength);
        Hold(0.03f + 0.03f * strength);
    }

    /// <summary>Stops in the midst of what it does, as if the blow had weight.</summary>
    public void Hold(float forSeconds) => hold = Math.Max(hold, forSeconds);

    internal void Begin(FigureKind newKind, Dressed dressed)
    {
        (kind, Dressed) = (newKind, dressed);
        (action, walkSpeed, flinch, hold, age, Flash) = (FigureAction.None, 0, 0, 0, 0, 0);
        (Aside, Scale) = (Vector2.Zero, 1);
        // It unfolds out of its thin edge.
        (IsMirrored, looksLeft, facing, IsFighter, IsInFront, IsGreat) = (false, false, 0, true, false, false);
        (Name, Speech, Mark, Health, LateHealth, Shield, Sparks) = (null, null, null, 1, 1, 0, 0);
        Stance.Clear();
    }

    static Tag? Change(Tag? tag, string text) => tag?.Says(text) == true ? tag : Tag.Of(text);
}
