using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>
/// Puts a figure into its stance for a moment. Standing and walking go on with the seconds. An action begins at 0, its blow lands at
/// 1 and it is over at 2, however long that takes.
/// </summary>
public delegate void Movement(Stance stance, float time);
