namespace Lantern.Game.Combat;

/// <summary>The events of an action: its hit lands, its sound is played, it is over. <see cref="AttackEffect"/> is never raised.</summary>
public enum AnimationActionEvent
{
    HitEffect,
    EffectAudio,
    AnimationOver,
    AttackEffect,
}
