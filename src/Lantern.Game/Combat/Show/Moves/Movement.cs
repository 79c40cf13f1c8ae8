using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>
/// Moves the joints of a figure to where they are at the given time of a movement. For standing and walking, the time is in seconds. For an attack, a skill or
/// a death, it is the phase: 0 = the start, 1 = the hit if there is one, 2 = the end. For a flinch, it is the strength instead, from 0 to 1.
/// </summary>
public delegate void Movement(Stance stance, float time);
