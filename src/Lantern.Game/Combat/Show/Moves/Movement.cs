using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>
/// Sets the stance of a figure at a time. For standing and walking, the time is in seconds. For an action, 0 is its start, 1 the time
/// of its hit and 2 its end, however long it takes.
/// </summary>
public delegate void Movement(Stance stance, float time);
