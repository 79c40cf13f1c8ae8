namespace Lantern.Game.World;

/// <summary>Knows every kind of battle that takes the stage, so that whoever needs it can end whichever runs.</summary>
public sealed class AllDungeonManager : Singleton<AllDungeonManager>
{
    readonly List<IDungeon> dungeons = [];

    /// <summary>Each says so once, when it is first reached.</summary>
    public void Add(IDungeon dungeon)
    {
        if (!dungeons.Contains(dungeon))
            dungeons.Add(dungeon);
    }

    public void Exit(bool needChangeMap)
    {
        foreach (var dungeon in dungeons.ToArray())
            dungeon.Exit(needChangeMap);
    }
}
