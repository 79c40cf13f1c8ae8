using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

public sealed class EquipmentSetTemplate : IndexTemplate
{
    /// <summary>The series whose pieces all belong to the set, or null.</summary>
    public SeriesTemplate? series;

    /// <summary>One list for each slot. Any piece of the list counts for the slot.</summary>
    [Short("pieces")] public List<List<EquipmentTemplate>> equipmentTemplateLists = [];
    [Short("worn")] public List<EquipmentSetValue> equipmentSetValues = [];
}

/// <summary>The bonus of a set for wearing a certain number of its pieces.</summary>
public sealed class EquipmentSetValue
{
    [Short("pieces")] public int setsNum;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> stateDetails = [];
    [Short("skill")] public List<KeyValue<SkillTemplate, IntValue>> skillLevelDetails = [];
}
