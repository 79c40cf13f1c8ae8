using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

/// <summary>What a set gives from so many worn pieces on.</summary>
public sealed class EquipmentSetValue
{
    [Short("pieces")] public int setsNum;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> stateDetails = [];
    [Short("skill")] public List<KeyValue<SkillTemplate, IntValue>> skillLevelDetails = [];
}
