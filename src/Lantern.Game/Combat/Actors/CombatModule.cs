using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// A fighter on the stage: where it stands, whom it fights and what it is about. It serves one <see cref="CombatMod"/> after
/// another; who still holds a former one asks <see cref="Serves"/>. What it does is in CombatModule.Actions.cs.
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

    /// <summary>How it looks. Actors are kept for the next fighter that looks the same.</summary>
    public CombatModuleTemplate Template { get; }

    /// <summary>On the stage, alive or falling. Hidden party members and actors that wait for the next fighter aren't.</summary>
    public bool IsActive { get; internal set; }

    /// <summary>It has no fighter and waits for the next one.</summary>
    internal bool IsFree { get; set; } = true;

    /// <summary>From its feet to where hits land and numbers rise.</summary>
    public Vector2 beHitEffectPosition => Template.hitOffset * Template.size;

    /// <summary>Skills neither push nor pull it.</summary>
    public bool immunePushPull => Template.immunePushPull;

    /// <summary>Its place in the party, from 0 on; nobody's is -1.</summary>
    public int TeamIndex { get; set; } = -1;

    /// <summary>What it says, as long as the fight's clock is below <see cref="SpeaksUntil"/>.</summary>
    public string Speech { get; private set; } = "";

    public long SpeaksUntil { get; private set; }

    /// <summary>Hears every change of what it is about. When it falls, the listeners go; who follows its next fighter asks again.</summary>
    public event Action<CombatModule, CombatActionState>? CombatActionStateChanged;

    public CombatMod GetCombat() => combat;

    public string GetCombatName() => kind?.GetName() ?? combatName;

    /// <summary>The name that a player has chosen, the same in every language.</summary>
    public void SetCombatName(string name) => (combatName, kind) = (name, null);

    /// <summary>One that is called like all of its kind.</summary>
    public void SetCombatName(IndexTemplate kind) => this.kind = kind;

    /// <summary>0 for monsters.</summary>
    public long GetCombatRoleId() => combatRoleId;

    public void SetCombatRoleId(long id) => combatRoleId = id;

    /// <summary>Whether it still stands for this fighter.</summary>
    public bool Serves(CombatMod who) => IsActive && combat == who;

    /// <summary>Whom it fights just now.</summary>
    public CombatMod? GetCurrentTarget() => targetCombat;

    public AiModule GetAiModule() => aiModule;

    public MovementModule GetMovementModule() => movementModule;

    public AnimationModule GetAnimationModule() => animationModule;

    /// <summary>Begins to serve a fighter that has just been made.</summary>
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

    /// <summary>Hides a member of the party, or brings it back. Hidden it does nothing, and nothing happens to it.</summary>
    public void SetActive(bool value)
    {
        if (IsFree || IsActive == value)
            return;
        IsActive = value;
        CombatManager.GetInstance().OnPlaceChanged();
        if (value)
            CombatManager.GetInstance().Show?.Appear(this);
        else
            CombatManager.GetInstance().Show?.Leave(this);
    }

    public void SetCombatTarget(CombatMod? target) => targetCombat = target;

    /// <summary>The only way in which the state changes with all listeners told.</summary>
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
