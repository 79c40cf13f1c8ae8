using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// The actor of a fighter on the stage: its position, target and current action. It serves one <see cref="CombatMod"/> after another, so check
/// <see cref="Serves"/> before you use the actor of a fighter that may have died. What the actor does is in CombatModule.Actions.cs.
/// </summary>
public sealed partial class CombatModule
{
    readonly AiModule aiModule;
    readonly MovementModule movementModule;
    readonly AnimationModule animationModule;
    CombatMod combat = null!;
    CombatMod? targetCombat;
    string combatName = "";
    IndexTemplate? kind;
    long combatRoleId;

    internal CombatModule(CombatModuleTemplate template)
    {
        Template = template;
        aiModule = new AiModule(this);
        movementModule = new MovementModule(this);
        animationModule = new AnimationModule(this);
    }

    /// <summary>The look of the fighter. Actors are reused for fighters that look the same.</summary>
    public CombatModuleTemplate Template { get; }

    /// <summary>Whether the actor is on the stage, alive or falling. Hidden party members and unused actors aren't.</summary>
    public bool IsActive { get; internal set; }

    /// <summary>Whether the actor is unused and available for the next fighter.</summary>
    internal bool IsFree { get; set; } = true;

    /// <summary>Offset from the feet to the point where hits land and numbers rise.</summary>
    public Vector2 beHitEffectPosition => Template.hitOffset * Template.size;

    /// <summary>Whether skills can neither push nor pull the fighter.</summary>
    public bool immunePushPull => Template.immunePushPull;

    /// <summary>Index in the party, from 0 on; -1 outside the party.</summary>
    public int TeamIndex { get; set; } = -1;

    /// <summary>What the fighter says until <see cref="SpeaksUntil"/>, a time in milliseconds on the clock of the fight.</summary>
    public string Speech { get; private set; } = "";

    public long SpeaksUntil { get; private set; }

    /// <summary>Raised when the action state is set, even if it stays the same. All listeners are removed when the fighter dies or is removed.</summary>
    public event Action<CombatModule, CombatActionState>? CombatActionStateChanged;

    public CombatMod GetCombat() => combat;

    public string GetCombatName() => kind?.GetName() ?? combatName;

    /// <summary>Sets a name that a player has chosen. It is the same in every language.</summary>
    public void SetCombatName(string name) => (combatName, kind) = (name, null);

    /// <summary>Names the fighter after its kind, in the current language.</summary>
    public void SetCombatName(IndexTemplate kind) => this.kind = kind;

    /// <summary>Returns the role id of a hero; 0 for monsters.</summary>
    public long GetCombatRoleId() => combatRoleId;

    public void SetCombatRoleId(long id) => combatRoleId = id;

    /// <summary>Returns whether the actor is on the stage for this fighter.</summary>
    public bool Serves(CombatMod fighter) => IsActive && combat == fighter;

    public CombatMod? GetCurrentTarget() => targetCombat;

    public AiModule GetAiModule() => aiModule;

    public MovementModule GetMovementModule() => movementModule;

    public AnimationModule GetAnimationModule() => animationModule;

    /// <summary>Assigns the actor to a new fighter.</summary>
    public void SetCombat(CombatMod newCombat)
    {
        combat = newCombat;
        combat.SetCombatModule(this);
        (SpeaksUntil, TeamIndex, combatRoleId) = (0, -1, 0);
        animationModule.OnBirth();
        movementModule.IsActive = true;
        aiModule.StartRunning();
        SetCombatActionState(CombatActionState.Idle);
    }

    /// <summary>Hides a party member or shows it again. A hidden member doesn't act and takes no damage.</summary>
    public void SetActive(bool value)
    {
        if (IsFree || IsActive == value)
            return;
        IsActive = value;
        CombatManager.GetInstance().OnPositionChanged();
        if (value)
            CombatManager.GetInstance().Show?.Appear(this);
        else
            CombatManager.GetInstance().Show?.Leave(this);
    }

    public void SetCombatTarget(CombatMod? target) => targetCombat = target;

    /// <summary>Sets the action state and notifies the listeners, which <see cref="CombatMod.SetCombatActionState"/> alone doesn't do.</summary>
    public void SetCombatActionState(CombatActionState combatActionState)
    {
        movementModule.MoveAble = combatActionState == CombatActionState.Idle;
        if (combatActionState >= CombatActionState.Dead)
            movementModule.IsActive = false;
        combat.SetCombatActionState(combatActionState);
        App.Current.Notify(CombatActionStateChanged, this, combatActionState);
    }

    public void Speak(string text, float seconds)
    {
        Speech = text;
        SpeaksUntil = CombatManager.GetInstance().Now + (long)(seconds * 1000);
    }
}
