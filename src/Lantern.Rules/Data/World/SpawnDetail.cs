using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

public sealed class SpawnDetail
{
    /// <summary>Minimum delay before the monsters of a turn appear, in seconds.</summary>
    public const int MinDelay = 2;

    [Short("turn")] public List<TurnValue> turnValues = [];

    /// <summary>The drops of all monsters and of all completed turns.</summary>
    public IEnumerable<DropInfoValue> Drops => turnValues
        .SelectMany(static turn => turn.mobInfoValues.Select(static mob => mob.dropDetail).Append(turn.dropDetail))
        .SelectMany(static drop => drop.dropInfoValues);

    /// <summary>Average number of soul stones that a completed turn gives.</summary>
    public float AverageSoulStonesPerTurn => turnValues.Average(static turn => turn.AverageSoulStones);
}

/// <summary>The monsters of one turn, and the reward for killing all of them.</summary>
public sealed class TurnValue
{
    [Short("mob")] public List<MobInfoValue> mobInfoValues = [];
    [Flat] public DropDetail dropDetail = new();

    /// <summary>Experience for the whole turn, including its monsters.</summary>
    public int Exp => dropDetail.exp.Value + mobInfoValues.Sum(static mob => mob.spawnNum.Value * mob.dropDetail.exp.Value);
    /// <summary>Average number of soul stones for the whole turn, including its monsters.</summary>
    public float AverageSoulStones => dropDetail.AverageSoulStones + mobInfoValues.Sum(static mob => mob.spawnNum.Value * mob.dropDetail.AverageSoulStones);
}

public sealed class MobInfoValue
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    [Short("number")] public IntValue spawnNum = 1;
    [Flat] public DropDetail dropDetail = new();
}
