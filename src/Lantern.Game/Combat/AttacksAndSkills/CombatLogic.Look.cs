namespace Lantern.Game.Combat;

public sealed partial class CombatLogic
{
    /// <summary>Indices of basic effects, as <see cref="ICombatShow"/> defines them.</summary>
    const int HitEffect = 0;
    const int BlockEffect = 1;

    /// <summary>Index in <c>SoundLibrary.Effects</c>.</summary>
    const int BlockSound = 2;

    static void ShowHit(CombatMod attacker, CombatMod target, GFXDetail? gfxDetail, DamageType damageType)
    {
        if (attacker.Fight.Show is not { } show)
            return;
        var position = target.GetPosition() + target.GetHitOffset();
        if (damageType == DamageType.Blocked)
            show.CreateEffect(BlockEffect, attacker, position);
        else if (gfxDetail is null)
            show.CreateEffect(HitEffect, attacker, position);
        if (gfxDetail is not null)
        {
            if (damageType == DamageType.Blocked)
                show.PlayOnce(BlockSound);
            ShowSkillHit(attacker, target, gfxDetail, damageType);
        }
        // SoundLibrary.Effects begins with the sounds of hits, in the order of DamageType.
        if (!attacker.IsMute())
            show.PlayOnce((int)damageType);
    }

    static void ShowHeal(CombatMod healer, CombatMod target, GFXDetail? gfxDetail, HitEntry heal)
    {
        if (gfxDetail is not null)
            ShowSkillHit(healer, target, gfxDetail, heal.DamageType);
    }

    /// <summary>Shows the hit effect of a skill and plays its sound. A block has only the effect, a miss neither.</summary>
    static void ShowSkillHit(CombatMod user, CombatMod target, GFXDetail gfxDetail, DamageType damageType)
    {
        if (user.Fight.Show is not { } show || damageType is DamageType.Miss or DamageType.deadly)
            return;
        var isCritical = damageType == DamageType.Critical;
        var voice = isCritical ? gfxDetail.hitCriticalVoice ?? gfxDetail.hitVoice : gfxDetail.hitVoice;
        if (damageType != DamageType.Blocked && voice is not null && !user.IsMute())
            show.PlayOnce(voice);
        if ((isCritical ? gfxDetail.hitCriticalEffect ?? gfxDetail.hitEffect : gfxDetail.hitEffect) is { } effect)
            show.CreateEffect(effect, user.GetPosition(), target.GetPosition() + target.GetHitOffset());
    }
}
