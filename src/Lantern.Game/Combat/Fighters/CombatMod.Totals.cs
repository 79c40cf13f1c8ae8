namespace Lantern.Game.Combat;

public sealed partial class CombatMod
{
    public static readonly int StateCount = Enum.GetValues<StateType>().Length;

    /// <summary>Attack speed without a weapon, in hundredths of an attack per second.</summary>
    const int BareHandSpeed = 75;

    readonly int[] totalStates = new int[StateCount];
    readonly int[] totalStatesStable = new int[StateCount];
    readonly int[] artifactStates = new int[StateCount];

    /// <summary>Returns the total value of a stat.</summary>
    public int GetCombatState(StateType stateType) => totalStates[(int)stateType];

    /// <summary>
    /// Returns the total without what buffs add directly to this stat, and without percent bonuses to health and mana; 0 before the fighter's first buff.
    /// </summary>
    public int GetCombatStateStable(StateType stateType) => totalStatesStable[(int)stateType];

    /// <summary>Returns all totals. The array isn't a copy: its values change with the stats.</summary>
    public int[] GetAllState() => totalStates;

    /// <summary>Sets the artifact stats. They count from the next refresh of the totals on. Unknown stat numbers are ignored.</summary>
    public void SetCombatArtifactData(EncryptionRoleArtifactData? data)
    {
        artifactData = data;
        Array.Clear(artifactStates);
        foreach (var value in data?.encryptionRoleArtifactValues ?? [])
            if ((uint)value.stateType < (uint)StateCount)
                artifactStates[value.stateType] = Bounded((long)artifactStates[value.stateType] + value.stateValue);
    }

    /// <summary>Adds up all stats. The order matters, because percentages refer to the sum so far.</summary>
    public void RefreshTotalState()
    {
        var sums = new StatSums(stackalloc long[StateCount]);
        var buffStats = buffMod.GetPassiveState();
        AddSources(ref sums, buffStats);
        AddHealthAndMana(ref sums);
        if (equipmentMod is null)
            AddPlainAttacks(ref sums);
        else
            AddHeroAttacks(ref sums, equipmentMod.GetWeaponState());
        sums[StateType.MoveSpeed] = (long)MathF.Round((sums[StateType.MoveSpeedPercent] + 100) * sums[StateType.MoveSpeed] / 100f);
        Transfer(ref sums);
        for (var i = 0; i < StateCount; i++)
            totalStatesStable[i] = buffStats is null ? 0 : Bounded(sums.Values[i] - buffStats[i]);
        // However strong a slowdown is, speeds don't become negative.
        sums[StateType.MoveSpeed] = Math.Max(0, sums[StateType.MoveSpeed]);
        sums[StateType.AttackSpeed] = Math.Max(0, sums[StateType.AttackSpeed]);
        AddPercentBonus(ref sums, StateType.MaxHp, StateType.MaxHPPercent, buffStats);
        AddPercentBonus(ref sums, StateType.MaxMp, StateType.MaxMPPercent, buffStats);
        for (var i = 0; i < StateCount; i++)
            totalStates[i] = Bounded(sums.Values[i]);
    }

    void AddSources(ref StatSums sums, int[]? buffStats)
    {
        sums.Add(artifactStates);
        if (combatState.mobCardLevel > 0)
        {
            sums[StateType.MaxHp] += (long)MobCardLevels.HpPerLevel * combatState.mobCardLevel;
            sums[StateType.MaxAttack] += (long)MobCardLevels.AttackPerLevel * combatState.mobCardLevel;
            sums[StateType.Critical] += (long)MobCardLevels.CriticalPerLevel * combatState.mobCardLevel;
        }
        // Base values of every fighter: an attack distance of 1 world unit, and a 5 % chance to miss.
        sums[StateType.AttackDistance] += 100;
        sums[StateType.HitRate] -= 5;
        foreach (var state in combatState.states)
            sums[state.Key] += state.Value.Value;
        if (jobTemplate is not null)
            AddJob(ref sums, jobTemplate);
        sums[StateType.MaxCp] += combatState.level / 10;
        sums.Add(skillMod.GetPassiveState());
        sums.Add(buffStats);
        sums.Add(equipmentMod?.GetPassiveState());
    }

    void AddJob(ref StatSums sums, JobTemplate job)
    {
        foreach (var state in job.states)
            sums[state.key] += state.value.Value;
        foreach (var skin in job.skins)
            if (skin.index.Value == combatState.stateSkinIndex)
            {
                foreach (var state in skin.combatState)
                    sums[state.stateType] += state.fixedValue.Value;
                break;
            }
        sums[StateType.MaxHp] += 10L * combatState.skinNumber;
    }

    void AddHealthAndMana(ref StatSums sums)
    {
        var level = combatState.level;
        sums[StateType.MaxHp] += (sums[StateType.Constitution] + 4) * level;
        sums[StateType.HpRecover] += sums[StateType.Constitution] / 3 + 2;
        sums[StateType.MaxMp] += (sums[StateType.Mana] * 2 + 2) * level;
        sums[StateType.MpRecover] += sums[StateType.Mana] + 5;
    }

    /// <summary>Adds the attack values of fighters without equipment: monsters, and heroes without a job.</summary>
    void AddPlainAttacks(ref StatSums sums)
    {
        if (combatState.combatTag is CombatTag.PlayerHero or CombatTag.EnemyHero)
        {
            var strength = sums[StateType.Strength] * 2 / 3;
            sums[StateType.AttackSpeed] += BareHandSpeed;
            AddAttack(ref sums, DamageElementType.Melee, strength, strength);
            return;
        }
        for (var element = DamageElementType.Melee; element <= DamageElementType.Magic; element++)
            AddAttack(ref sums, element, 0, 0);
    }

    /// <summary>
    /// Adds what a hero's weapon and attributes give: attack values, damage reduction, critical chance and dodge. Strength raises melee attacks, dexterity
    /// ranged ones, intelligence magic ones. A weapon without attack speed counts as bare hands.
    /// </summary>
    static void AddHeroAttacks(ref StatSums sums, WeaponState? weapon)
    {
        if (weapon is not { attackSpeed: > 0 })
            weapon = null;
        sums[StateType.AttackSpeed] += weapon?.attackSpeed ?? BareHandSpeed;
        sums[StateType.AttackDistance] += weapon?.attackDistance ?? 0;
        ReadOnlySpan<int> attacks = weapon is null ? [0, 0] : weapon.weaponAttacks;
        for (var element = DamageElementType.Melee; element <= DamageElementType.Magic; element++)
        {
            // StateType lists the stats of the three elements next to each other, in the order of DamageElementType.
            var attributeBonus = sums[StateType.Strength + (int)element] * 2 / 3;
            var scale = weapon is null ? 100 : weapon.weaponDamageScales[(int)element] + sums[StateType.MeleePower + (int)element];
            AddAttack(ref sums, element, (attributeBonus + attacks[0]) * scale / 100, (attributeBonus + attacks[1]) * scale / 100);
        }
        sums[StateType.DamageReduce] += sums[StateType.Strength] / 12;
        sums[StateType.Critical] += sums[StateType.Dexterity] / 12 + 5;
        sums[StateType.Dodge] += sums[StateType.Dexterity] / 12;
    }

    static void AddAttack(ref StatSums sums, DamageElementType element, long min, long max)
    {
        var attack = sums[StateType.MeleeAttack + (int)element];
        sums[StateType.MeleeMinAttack + 2 * (int)element] += min + sums[StateType.MinAttack] + attack;
        sums[StateType.MeleeMaxAttack + 2 * (int)element] += max + sums[StateType.MaxAttack] + attack;
    }

    /// <summary>Converts shares of one stat into another, as some skills do. All shares refer to the values before the first conversion.</summary>
    void Transfer(ref StatSums sums)
    {
        var transfers = skillMod.GetStateTransValues();
        if (transfers.Count == 0)
            return;
        var originals = new StatSums(stackalloc long[StateCount]);
        foreach (var transfer in transfers)
            originals[transfer.originStateType] = sums[transfer.originStateType];
        foreach (var transfer in transfers)
        {
            var amount = originals[transfer.originStateType] * transfer.proportionValue.Value / 100;
            sums[transfer.targetStateType] += amount * (100 + transfer.scaleValue.Value) / 100;
            sums[transfer.originStateType] -= amount;
        }
    }

    /// <summary>Adds the percent bonus to a maximum. The part of the maximum that comes from buffs isn't multiplied.</summary>
    static void AddPercentBonus(ref StatSums sums, StateType maximum, StateType percent, int[]? buffStats)
    {
        if (sums[percent] > 0)
            sums[maximum] += (sums[maximum] - (buffStats?[(int)maximum] ?? 0)) * sums[percent] / 100;
    }

    /// <summary>Limits a value to the range of an int.</summary>
    internal static int Bounded(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);
}
