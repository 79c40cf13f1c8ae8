namespace Lantern.Game.Combat;

/// <summary>The moments of an action: its hit lands, its sound is played, it is over.</summary>
public enum AnimationActionEvent
{
    HitEffect,
    EffectAudio,
    AnimationOver,
    AttackEffect,
}
