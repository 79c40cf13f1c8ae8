namespace Lantern.Game.Combat;

/// <summary>The moments of an action: the blow lands, its voice is heard, it is over.</summary>
public enum AnimationActionEvent
{
    HitEffect,
    EffectAudio,
    AnimationOver,
    AttackEffect,
}
