using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

public sealed class SpawnDetail
{
    /// <summary>Seconds until the monsters of a turn come, where a place doesn't want more.</summary>
    public const int ShortestDelay = 2;

    [Short("turn")] public List<TurnValue> turnValues = [];

    /// <summary>What its monsters leave, and what comes at the end of a turn.</summary>
    public IEnumerable<DropInfoValue> Drops => turnValues
        .SelectMany(static turn => turn.mobInfoValues.Select(static mob => mob.dropDetail).Append(turn.dropDetail))
        .SelectMany(static drop => drop.dropInfoValues);

    /// <summary>What a turn leaves on average to who beats it.</summary>
    public float SoulStonesOfTurn => turnValues.Average(static turn => turn.SoulStones);
}

/// <summary>One wave of monsters.</summary>
public sealed class TurnValue
{
    [Short("mob")] public List<MobInfoValue> mobInfoValues = [];
    [Flat] public DropDetail dropDetail = new();

    /// <summary>Of its monsters, and of the turn itself.</summary>
    public int Exp => dropDetail.exp.Value + mobInfoValues.Sum(static mob => mob.spawnNum.Value * mob.dropDetail.exp.Value);
    public float SoulStones => dropDetail.SoulStones + mobInfoValues.Sum(static mob => mob.spawnNum.Value * mob.dropDetail.SoulStones);
}

public sealed class MobInfoValue
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    [Short("number")] public IntValue spawnNum = 1;
    [Flat] public DropDetail dropDetail = new();
}
