using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

/// <summary>A monster. Its default stats follow from its level, so that a fight can set another level.</summary>
public sealed class MonsterTemplate : FighterTemplate
{
    static readonly int[] hpMultipliers = [1, 2, 3, 5, 10, 20];
    static readonly float[] attackMultipliers = [1, 1.1f, 1.2f, 1.4f, 1.7f, 2];
    static readonly float[] defenceMultipliers = [1, 1.05f, 1.1f, 1.15f, 1.2f, 1.3f];
    static readonly float[] moveSpeeds = [75, 82.5f, 90, 105, 127.5f, 150];
    static readonly int[] attackDistances = [0, 25, 50, 100, 150, 200];

    public Rarity rarity;

    /// <summary>By how much the attack and the defence exceed those that follow from the level; 0.1 = 10 percent.</summary>
    [Short("attack")] public FloatValue attackStrength;
    [Short("defence")] public FloatValue defenceStrength;
    public LongValue maxHp;
    [Short("bossBar")] public bool isBossHpBar;
    [Short("mode")] public MobType MobType;

    /// <summary>Loaded, but not used.</summary>
    [Short("title"), Shown] public string MobTypeTitleString = "";
    [Short("notInCodex")] public bool HideInCodex;

    /// <summary>Factor for the health. Depends on the rarity.</summary>
    public int HpMultiplier => hpMultipliers[(int)rarity];

    /// <summary>Returns the stats at a level. The given rarity scales the health, the monster's own rarity the other stats.</summary>
    public Dictionary<StateType, IntValue> GetDefaultState(int mobLevel, int hpRarity)
    {
        var ownRarity = (int)rarity;
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)hpRarity, (uint)hpMultipliers.Length, nameof(hpRarity));
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)ownRarity, (uint)hpMultipliers.Length, nameof(rarity));

        var hp = (10 * mobLevel + 50 + (2 * mobLevel - 2) * (mobLevel - 2) * 2.5 * 0.5 * 0.5) * hpStrength.Value;
        var fromAfar = attackDamageElementType is DamageElementType.Range or DamageElementType.Magic;
        return new()
        {
            [StateType.MaxHp] = hpMultipliers[hpRarity] * (int)Math.Round(hp),
            [StateType.Accuracy] = 80,
            [StateType.MaxAttack] = (int)MathF.Round(attackMultipliers[ownRarity] * (2 * mobLevel + 6) * (attackStrength.Value + 1)),
            [StateType.Defence] = (int)Math.Round((double)defenceMultipliers[ownRarity] * mobLevel * (defenceStrength.Value + 1)),
            [StateType.AttackSpeed] = 75,
            [StateType.MoveSpeed] = (int)MathF.Round(moveSpeeds[ownRarity]),
            [StateType.HitRate] = 5,
            [StateType.AttackDistance] = attackDistances[ownRarity] + (fromAfar ? 400 : 0),
        };
    }

    /// <summary>Returns the stats that the monster has as a boss of the level. Health isn't included, because it can exceed the range of a stat.</summary>
    public Dictionary<StateType, IntValue> GetDefaultBossState(int mobLevel) => new()
    {
        [StateType.Accuracy] = 80,
        [StateType.MaxAttack] = (int)MathF.Round((attackStrength.Value + 1) * (4 * mobLevel + 12)),
        [StateType.HitRate] = 5,
        [StateType.Defence] = (int)MathF.Round(13f * mobLevel / 10 * (defenceStrength.Value + 1)),
        [StateType.Critical] = 25,
        [StateType.Dodge] = 10,
        [StateType.AttackSpeed] = 100,
        [StateType.AttackDistance] = 750,
        [StateType.MoveSpeed] = 150,
    };

    public long GetDefaultBossHp(int mobLevel) => (long)Math.Round(Math.Pow(1.1, mobLevel - 1) * (hpStrength.Value * 10000));

    private protected override Dictionary<StateType, IntValue> CreateMonsterState()
    {
        var table = base.CreateMonsterState();
        table[StateType.HitRate] = 5;
        return table;
    }
}

/// <summary>The game mode that a monster belongs to.</summary>
public enum MobType
{
    Unknown,
    Idle,
    Dungeon,
    GuildDungeon,
    AnotherWorld,
    Raid,
}
