/*
 * Maps each effect shape to the painters that draw it, so that a template only has to name a
 * shape. The static constructor fills two tables, indexed by the numeric value of the shape.
 * EffectLayer hands InAir or OnGround to Effects.Draw as a lookup, and Draw skips a shape whose
 * painter is null. Air painters serve both layers: the ground layer takes only their large soft
 * lights, the air layer everything else.
 */
namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Draws the current state of an effect.</summary>
delegate void EffectPainter(Brush brush, in Effect effect);

/// <summary>The methods that draw each shape: in the air in front of the fighters, on the ground below them, or both.</summary>
static class EffectBook
{
    /// <summary>
    /// The length is the number of shapes while the index is their numeric value, so the values of
    /// the enum must run from 0 without gaps.
    /// </summary>
    static readonly EffectPainter?[] air = new EffectPainter?[Enum.GetValues<EffectShape>().Length];
    /// <summary>
    /// Must stay below the other table: static fields are initialised in the order of the text, and
    /// this one reads its length.
    /// </summary>
    static readonly EffectPainter?[] ground = new EffectPainter?[air.Length];

    /// <summary>
    /// Runs once, before the first lookup. A shape without a line here keeps null in both tables
    /// and draws nothing, without an error.
    /// </summary>
    static EffectBook()
    {
        Set(EffectShape.Hit, Blades.Hit);
        Set(EffectShape.Block, Blades.Block);
        // Null in the air: the mark appears only on the ground, behind the fighters.
        Set(EffectShape.Tap, null, Grounds.Tap);
        Set(EffectShape.Slash, Blades.Slash);
        Set(EffectShape.Cross, Blades.Cross);
        Set(EffectShape.Whirl, Blades.Whirl);
        Set(EffectShape.Stab, Blades.Stab);
        Set(EffectShape.Smash, Blades.Smash);
        Set(EffectShape.Claws, Blades.Claws);
        Set(EffectShape.Arrow, Shots.Arrow);
        Set(EffectShape.GreatArrow, Shots.GreatArrow);
        Set(EffectShape.ArrowRain, Shots.ArrowRain);
        Set(EffectShape.Sun, Shots.Sun);
        Set(EffectShape.Shuriken, Shots.Shuriken);
        Set(EffectShape.Rope, Plants.Rope);
        Set(EffectShape.Fireball, Shots.Fireball);
        Set(EffectShape.Blaze, Fires.Blaze);
        Set(EffectShape.Explosion, Fires.Explosion);
        Set(EffectShape.Meteor, Fires.Meteor);
        Set(EffectShape.Firework, Fires.Firework);
        Set(EffectShape.Ravens, Fires.Ravens);
        Set(EffectShape.FireRing, Fires.Ring, Grounds.Seal);
        Set(EffectShape.Embers, Fires.Embers);
        Set(EffectShape.Frost, Weather.Frost);
        Set(EffectShape.Ice, Weather.Ice);
        Set(EffectShape.Splash, Weather.Splash);
        Set(EffectShape.Rain, Weather.Rain, Grounds.Lotus);
        Set(EffectShape.Lightning, Weather.Lightning);
        Set(EffectShape.Thunder, Weather.Thunder);
        Set(EffectShape.WindBlade, Weather.WindBlade);
        Set(EffectShape.Tornado, Weather.Tornado);
        Set(EffectShape.Vortex, null, Weather.Vortex);
        Set(EffectShape.Dash, Weather.Dash);
        // Painters can be shared: the blow is that of Smash, and only the ground part differs.
        Set(EffectShape.Crack, Blades.Smash, Grounds.Crack);
        Set(EffectShape.Vines, Plants.Vines);
        Set(EffectShape.Tree, Plants.Tree, Grounds.Seal);
        Set(EffectShape.Leaves, Plants.Leaves, Grounds.Lotus);
        Set(EffectShape.Poison, Plants.Poison);
        Set(EffectShape.Bubbles, Plants.Bubbles);
        Set(EffectShape.Spores, Plants.Spores);
        Set(EffectShape.Bees, Plants.Bees);
        Set(EffectShape.Bugs, Plants.Bugs);
        Set(EffectShape.Web, null, Plants.Web);
        Set(EffectShape.Blood, Blades.DrippingBlood);
        Set(EffectShape.Ghosts, Spirits.Ghosts);
        Set(EffectShape.Grasp, Spirits.Grasp);
        Set(EffectShape.Curse, Spirits.Curse);
        Set(EffectShape.Talismans, Spirits.Talismans);
        Set(EffectShape.Doll, Spirits.Doll);
        Set(EffectShape.Debt, Spirits.Debt);
        Set(EffectShape.Smoke, Spirits.Smoke);
        Set(EffectShape.Stars, Spirits.Stars);
        Set(EffectShape.Orb, Shots.Orb);
        Set(EffectShape.Heal, Blessings.Heal);
        Set(EffectShape.Grace, Blessings.Grace);
        // The flower is the ground painter, so that only sparks pass in front of the fighters.
        Set(EffectShape.Lotus, Blessings.Glimmer, Blessings.Lotus);
        Set(EffectShape.Shield, Blessings.Shield);
        Set(EffectShape.Shout, Blessings.Shout);
        Set(EffectShape.Aura, Blessings.Aura, Grounds.Halo);
        Set(EffectShape.Warning, null, Grounds.Warning);
        Set(EffectShape.Aim, null, Grounds.Aim);
        Set(EffectShape.Ash, Fires.Ash);
        Set(EffectShape.Souls, Spirits.Souls);
    }

    /// <summary>
    /// Null if the shape has no part in the air. The signature must match the lookup that
    /// Effects.Draw expects.
    /// </summary>
    public static EffectPainter? InAir(EffectShape shape) => air[(int)shape];

    public static EffectPainter? OnGround(EffectShape shape) => ground[(int)shape];

    /// <summary>
    /// Writes both tables at once, nulls included, so a second call for the same shape would
    /// replace both painters instead of adding one.
    /// </summary>
    static void Set(EffectShape shape, EffectPainter? inAir, EffectPainter? onGround = null) => (air[(int)shape], ground[(int)shape]) = (inAir, onGround);
}
