namespace Lantern.Game.World;

/// <summary>Keeps only one fight on the stage. The fights that end when the role arrives at a place are registered here.</summary>
public sealed class AllDungeonManager : Singleton<AllDungeonManager>
{
    readonly List<IDungeon> dungeons = [];

    /// <summary>The most recently started fight. It may already be over.</summary>
    IDungeon? last;

    /// <summary>Registers a fight. Adding one twice has no effect.</summary>
    public void Add(IDungeon dungeon)
    {
        if (!dungeons.Contains(dungeon))
            dungeons.Add(dungeon);
    }

    /// <summary>Ends the previous fight, even if it isn't registered here, so that only one fight is on the stage.</summary>
    public void Begin(IDungeon next)
    {
        last?.Exit(false);
        last = next;
    }

    public void Exit(bool needChangeMap)
    {
        foreach (var dungeon in dungeons.ToArray())
            dungeon.Exit(needChangeMap);
    }
}
