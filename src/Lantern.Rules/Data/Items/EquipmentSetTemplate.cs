using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

public sealed class EquipmentSetTemplate : IndexTemplate
{
    /// <summary>All its pieces belong to the set.</summary>
    public SeriesTemplate? series;

    /// <summary>One list a place of the set: any of its pieces fills it.</summary>
    [Short("pieces")] public List<List<EquipmentTemplate>> equipmentTemplateLists = [];
    [Short("worn")] public List<EquipmentSetValue> equipmentSetValues = [];
}

/// <summary>What a set gives from so many worn pieces on.</summary>
public sealed class EquipmentSetValue
{
    [Short("pieces")] public int setsNum;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> stateDetails = [];
    [Short("skill")] public List<KeyValue<SkillTemplate, IntValue>> skillLevelDetails = [];
}
