using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.World;

public sealed partial class BaseMapModule : IFrameStep
{
    /// <summary>Y coordinate in world units. Taps below it are ignored, because they are below the stage.</summary>
    const float MinTapY = -5;

    /// <summary>Milliseconds between two updates of the target while the finger is held down.</summary>
    const long AimInterval = 100;

    /// <summary>Index of the effect that marks the tapped point.</summary>
    const int TapEffect = 2;

    static readonly CombatTag[] ownSide = [CombatTag.PlayerHero, CombatTag.PlayerBattlePet];

    /// <summary>The hero or pet that follows the finger while it is held down.</summary>
    CombatMod? steeredFighter;
    long lastAimTime;

    public FramePhase FramePhase => FramePhase.Work;

    /// <summary>
    /// Sends the player's own hero to a tapped NPC, or the nearest hero or pet to any other tapped point. Until the finger is lifted,
    /// the hero or pet follows it.
    /// </summary>
    public void FrameStep()
    {
        if (!App.Input.IsPointerHeld && !App.Input.WasPressed)
        {
            steeredFighter = null;
            return;
        }
        if (App.Pointer.IsHeldByInterface || !UiRoot.GetInstance().HasColumn && PanelManager.GetInstance().GetOpenedPanelNumber() > 1
            || CombatLogic.GetInstance().GetCurrentBattleType() == BattleType.PVP)
        {
            steeredFighter = null;
            return;
        }
        if (Camera.Main is not { } camera)
            return;
        var point = camera.FromScreen(App.Input.Pointer);
        var now = TimeUtils.GetInstance().RunTime();
        // In a broad window, the column beside the stage has gaps between its buttons.
        if (App.Input.WasPressed && point.Y > MinTapY && App.Input.Pointer.X < App.Screen.Width * camera.WidthShare)
            OnTap(point, now);
        else if (steeredFighter is { HasLeft: false } && now - lastAimTime > AimInterval)
            MoveFighter(FindNpc(point)?.position ?? Clamp(point), now);
    }

    void OnTap(Vector2 point, long now)
    {
        var npc = FindNpc(point);
        // The hero already stands next to this NPC, so no movement would trigger the meeting.
        if (npc is not null && npc == metNpc)
        {
            Meet(npc);
            return;
        }
        var target = npc?.position ?? Clamp(point);
        steeredFighter = npc is not null && PlayerRoleUtil.GetInstance().GetCombat() is { HasLeft: false } own
            ? own
            : CombatShow.GetInstance().FindFighter(point, ownSide);
        if (steeredFighter is null)
            return;
        CombatManager.GetInstance().Show?.CreateEffect(TapEffect, steeredFighter, target);
        MoveFighter(target, now);
    }

    NpcInfo? FindNpc(Vector2 point) => template.npcInfos.Count > 0 ? CombatShow.GetInstance().FindNpc(point) : null;

    void MoveFighter(Vector2 target, long now)
    {
        lastAimTime = now;
        steeredFighter!.GetCombatModule().GetAiModule().ForceMove(target, isMovedByPlayer: true);
    }

    /// <summary>Limits a touched point to the area in which heroes can move.</summary>
    Vector2 Clamp(Vector2 point)
    {
        var (min, max) = ColliderSystem.GetInstance().FightBounds;
        return Vector2.Clamp(CombatShow.ToField(point), Vector2.Max(min, new(template.leftTop.X, template.rightBottom.Y)),
            Vector2.Min(max, new(template.rightBottom.X, template.leftTop.Y)));
    }
}
