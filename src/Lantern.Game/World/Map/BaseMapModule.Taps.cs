using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.World;

public sealed partial class BaseMapModule : IFrameStep
{
    /// <summary>World Y coordinate. Taps below it are ignored.</summary>
    const float Lowest = -5;

    /// <summary>Milliseconds between two updates of the target while the finger is held down.</summary>
    const long AimEvery = 100;

    /// <summary>Index of the effect that marks the tapped point.</summary>
    const int TapMark = 2;

    static readonly CombatTag[] ownSide = [CombatTag.PlayerHero, CombatTag.PlayerBattlePet];

    /// <summary>The hero or pet that follows the finger while it is held down.</summary>
    CombatMod? picked;
    long touchTime;

    public FramePhase FramePhase => FramePhase.Work;

    /// <summary>
    /// Sends the player's own hero to a tapped NPC, or the nearest hero or pet to any other tapped point. Until the finger is lifted,
    /// the hero or pet follows it.
    /// </summary>
    public void FrameStep()
    {
        if (!App.Input.IsHeld && !App.Input.WasPressed)
        {
            picked = null;
            return;
        }
        if (App.Pointer.IsHeldByInterface || !UiRoot.GetInstance().IsStageBeside && PanelManager.GetInstance().GetOpenedPanelNumber() > 1
            || CombatLogic.GetInstance().GetCurrentBattleType() == BattleType.PVP)
        {
            picked = null;
            return;
        }
        if (Camera.Main is not { } camera)
            return;
        var point = camera.FromScreen(App.Input.Pointer);
        var now = TimeUtils.GetInstance().RunTime();
        if (App.Input.WasPressed && point.Y > Lowest)
            PickUp(point, now);
        else if (picked is { HasLeft: false } && now - touchTime > AimEvery)
            Send(PersonAt(point)?.position ?? Clamp(point), now);
    }

    void PickUp(Vector2 point, long now)
    {
        var person = PersonAt(point);
        // The hero already stands next to this NPC, so no movement would trigger the meeting.
        if (person is not null && person == npcInfo)
        {
            Meet(person);
            return;
        }
        var target = person?.position ?? Clamp(point);
        picked = person is not null && PlayerRoleUtil.GetInstance().GetCombat() is { HasLeft: false } own
            ? own
            : CombatShow.GetInstance().FighterAt(point, ownSide);
        if (picked is null)
            return;
        CombatManager.GetInstance().Show?.CreateEffect(TapMark, picked, target);
        Send(target, now);
    }

    NpcInfo? PersonAt(Vector2 point) => template.npcInfos.Count > 0 ? CombatShow.GetInstance().PersonAt(point) : null;

    void Send(Vector2 target, long now)
    {
        touchTime = now;
        picked!.GetCombatModule().GetAiModule().ForceMove(target, isLed: true);
    }

    /// <summary>Returns the point of the field closest to the touched one that a hero can reach.</summary>
    Vector2 Clamp(Vector2 point)
    {
        var (min, max) = ColliderSystem.GetInstance().FightBounds;
        return Vector2.Clamp(CombatShow.FieldAt(point), Vector2.Max(min, new(template.leftTop.X, template.rightBottom.Y)),
            Vector2.Min(max, new(template.rightBottom.X, template.leftTop.Y)));
    }
}
