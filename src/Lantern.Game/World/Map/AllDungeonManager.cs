namespace Lantern.Game.World;

/// <summary>Knows every kind of battle that takes the stage, so that whoever needs it can end whichever runs.</summary>
public sealed class AllDungeonManager : Singleton<AllDungeonManager>
{
    readonly List<IDungeon> dungeons = [];

    /// <summary>The one that has begun last; it may be over.</summary>
    IDungeon? last;

    /// <summary>Each says so once, when it is first reached.</summary>
    public void Add(IDungeon dungeon)
    {
        if (!dungeons.Contains(dungeon))
            dungeons.Add(dungeon);
    }

    /// <summary>Two never have the stage: the older one ends, also one that no journey ends.</summary>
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
