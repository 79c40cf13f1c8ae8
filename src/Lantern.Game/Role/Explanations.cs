namespace Lantern.Game.Role;

/// <summary>What raises the two figures that the whole game asks for. Whatever shows one of them tells it at a tap.</summary>
static class Explanations
{
    public static void SoulPower() => Ask($"魂力在“状态”里提升,最多比等级高{LevelTable.SoulLead}级。它决定技能能练多高,也打开更远的地方。");

    public static void HuntPoints() => Ask("狩猎值由等级、穿戴的装备、技能和神器加起来。换上更好的装备,强化和附魔它们,把技能练高,它就会涨。");
}
