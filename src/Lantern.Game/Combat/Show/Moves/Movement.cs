using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>
/// Adds a movement, as it is at a time, to the stance of a figure. For standing and walking, the time is in seconds. For an action, 0 is its start, 1 the time
/// of its hit and 2 its end, however long it takes.
/// </summary>
public delegate void Movement(Stance stance, float time);
