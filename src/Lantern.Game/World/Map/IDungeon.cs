namespace Lantern.Game.World;

/// <summary>A fight that replaces the idle battle on the stage for a while, such as a dungeon, a boss, a raid or a duel.</summary>
public interface IDungeon
{
    /// <summary>Leaves the fight if it is running. With <paramref name="needChangeMap"/> the role also returns to its place on the world map.</summary>
    void Exit(bool needChangeMap);
}
