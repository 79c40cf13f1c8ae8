using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>The areas that skills leave on the battlefield: moves them and lets them hit whom they find.</summary>
public sealed partial class AOEManager : Singleton<AOEManager>
{
    /// <summary>The direction needs no length; a homing area takes both following values.</summary>
    public void Create(
        int targetLevel, CombatMod creator, Vector2 targetPosition, AoeDetail aoeDetail, SkillAdvancedDetail? skillAdvancedDetail, Vector2 moveDirection,
        float moveSpeed, int skillIndex, bool followCurrentTarget = false, float followDistance = 0, float followAngularVelocity = 0) =>
        throw new NotImplementedException();

    /// <summary>Ends all areas and the hits that wait.</summary>
    public void Clear() => throw new NotImplementedException();
}
