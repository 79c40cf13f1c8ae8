namespace Lantern.Game.World;

/// <summary>A battle that takes the stage from the idle adventure for a while: a dungeon, a boss, a raid.</summary>
public interface IDungeon
{
    /// <summary>Leaves it, if it runs; with <paramref name="needChangeMap"/> the role also goes back to its own place.</summary>
    void Exit(bool needChangeMap);
}
