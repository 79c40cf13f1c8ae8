using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Widgets;

/// <summary>The icons of equipment slots, and the sections into which the stat sheet is divided.</summary>
public sealed class UiResourcesManager : Singleton<UiResourcesManager>
{
    /// <summary>Names of the icons, in the order of <see cref="EquipmentType"/>.</summary>
    public static readonly IReadOnlyList<string> equipmentTypeSprites =
    [
        "broadsword", "shield", "crested-helmet", "chest-armor", "leather-boot", "necklace", "diamond-ring", "cloak", "belt", "gloves", "paw-print",
        "gem-necklace", "earrings",
    ];

    /// <summary>Returns the icon of an equipment slot, or null if there is no such slot.</summary>
    public Sprite? GetEquipmentTypeSprite(EquipmentType equipmentType) =>
        (uint)equipmentType < (uint)equipmentTypeSprites.Count ? Icons.Get(equipmentTypeSprites[(int)equipmentType]) : null;

    /// <summary>Returns the section of the stat sheet for a stat: 0 attack, 1 defence, 2 skills and gains, 3 against certain opponents.</summary>
    public int GetStateTypeTypeIndex(StateType stateType) => stateType switch
    {
        StateType.MaxHp or StateType.HpRecover or StateType.Constitution or StateType.Defence or StateType.Dodge or StateType.Block or StateType.BlockStrength
            or StateType.DamageReduce or StateType.DamageReducePercent or StateType.DeBuffDecreaseDuring or StateType.Resistance or StateType.Thorns
            or StateType.CriticalResist or StateType.MaxHPPercent => 1,
        StateType.MaxMp or StateType.MaxCp or StateType.MpRecover or StateType.CpRecover or StateType.Mana or StateType.Agile or StateType.MoveSpeed
            or StateType.MoveSpeedPercent or StateType.SkillArea or StateType.SkillAreaTargetNumber or StateType.BuffDuring or StateType.ReleaseBuffDuring
            or StateType.ReleaseDeBuffDuring or StateType.Threat or StateType.ExpAddition or StateType.SoulStoneAddition or StateType.Hide
            or StateType.RapidCasting or StateType.FastCharge or StateType.MaxMPPercent => 2,
        >= StateType.PVEDamage and <= StateType.PVPDamageReducePercent or >= StateType.BossDamage and <= StateType.DungeonDamageReduce
            or StateType.PVPFinalDamagePercent => 3,
        _ => 0,
    };
}
