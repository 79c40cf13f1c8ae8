namespace Lantern.Game.World;

/// <summary>Keeps only one fight on the stage. The fights that end when the role arrives at a place are registered here.</summary>
public sealed class AllDungeonManager : Singleton<AllDungeonManager>
{
    readonly List<IDungeon> fightsEndingOnArrival = [];

    /// <summary>The most recently started fight. It may already be over.</summary>
    IDungeon? newest;

    /// <summary>Registers a fight. Adding one twice has no effect.</summary>
    public void Add(IDungeon dungeon)
    {
        if (!fightsEndingOnArrival.Contains(dungeon))
            fightsEndingOnArrival.Add(dungeon);
    }

    /// <summary>Ends the previous fight, even if it isn't registered here, so that only one fight is on the stage.</summary>
    public void Begin(IDungeon next)
    {
        newest?.Exit(false);
        newest = next;
    }

    /// <summary>Ends the registered fight that is running, if any. For the parameter see <see cref="IDungeon.Exit"/>.</summary>
    public void Exit(bool needChangeMap)
    {
        foreach (var dungeon in fightsEndingOnArrival.ToArray())
            dungeon.Exit(needChangeMap);
    }
}
