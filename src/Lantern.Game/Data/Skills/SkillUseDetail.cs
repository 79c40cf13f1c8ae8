/*
 * Lists what the use of a skill costs, by type of cost.
 */
namespace Lantern.Game.Data.Skills;

public struct SkillUseDetail
{
    /// <summary>
    /// Null in a default value of this struct, as nothing here initializes it.
    /// </summary>
    public List<KeyValue<SkillCostType, GrowIntValue>> keyValues;
}
