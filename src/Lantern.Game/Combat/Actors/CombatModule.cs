using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// A fighter on the stage: where it stands, whom it fights and what it is about. It serves one <see cref="CombatMod"/> after
/// another; who still holds a former one asks <see cref="Serves"/>.
/// </summary>
public sealed partial class CombatModule
{
    readonly AiModule aiModule;
    readonly MovementModule movementModule;
    readonly AnimationModule animationModule;
    CombatMod combat = null!;

    internal CombatModule(CombatModuleTemplate template)
    {
        Template = template;
        aiModule = new AiModule(this);
        movementModule = new MovementModule(this);
        animationModule = new AnimationModule(this);
    }

    /// <summary>How it looks. Actors are kept for the next fighter that looks the same.</summary>
    public CombatModuleTemplate Template { get; }

    /// <summary>On the stage, alive or falling. Hidden party members and actors that wait for the next fighter aren't.</summary>
    public bool IsActive { get; internal set; }

    /// <summary>From its feet to where hits land and numbers rise.</summary>
    public Vector2 beHitEffectPosition => Template.hitOffset;

    /// <summary>Skills neither push nor pull it.</summary>
    public bool immunePushPull { get; set; }

    public CombatMod GetCombat() => combat;

    public bool Serves(CombatMod who) => IsActive && combat == who;

    public CombatMod? GetCurrentTarget() => throw new NotImplementedException();

    public AiModule GetAiModule() => aiModule;

    public MovementModule GetMovementModule() => movementModule;

    public AnimationModule GetAnimationModule() => animationModule;

    /// <summary>The only way in which the state changes with all listeners told.</summary>
    public void SetCombatActionState(CombatActionState combatActionState) => throw new NotImplementedException();

    /// <summary>Plays the movement of a skill; the action hears when it takes effect.</summary>
    public void StartSkillAnimation(int skillAnimationIndex, CombatMod target, CombatSkillData skill, SkillAction action) =>
        throw new NotImplementedException();

    /// <summary>It flinches.</summary>
    public void OnGetDamageAnimation() => throw new NotImplementedException();

    /// <summary>It dies: it fights no more and falls. Called when its hit points have run out.</summary>
    public void OnDead() => throw new NotImplementedException();

    /// <summary>Takes it off the stage at once.</summary>
    public void Destroy() => throw new NotImplementedException();

    public void Speak(string text, float seconds) => throw new NotImplementedException();
}

/// <summary>Hears the moments of a skill's movement. Make it a static method: it gets all that it needs.</summary>
public delegate void SkillAction(CombatMod user, CombatMod target, CombatSkillData skill, AnimationActionEvent moment);
