namespace Lantern.Game.Role;

/// <summary>
/// Explains what raises the soul level and the hunter value (the role's total strength). Views that show one of them open its explanation at a tap.
/// </summary>
static class Explanations
{
    public static void SoulLevel() => Ask($"魂力在“状态”里提升,最多比等级高{LevelTable.MaxSoulLevelLead}级,最高{LevelTable.HighestSoulLevel}级。魂力决定技能能练多高,也决定你能走多远。");

    public static void HunterValue() => Ask("有些地方要狩猎值够高才能去。狩猎值由等级、穿戴的装备(武器最多)、技能和神器加起来。换上更好的装备,多强化,多附魔,把技能练高,狩猎值就会涨。");
}
