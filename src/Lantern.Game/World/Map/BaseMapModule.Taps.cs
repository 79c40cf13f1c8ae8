using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;

namespace Lantern.Game.World;

public sealed partial class BaseMapModule : IFrameStep
{
    const float Lowest = -5;
    const long AimEvery = 100;
    const int TapMark = 2;

    static readonly CombatTag[] ownSide = [CombatTag.PlayerHero, CombatTag.PlayerBattlePet];

    /// <summary>Whom the finger has picked up and leads about.</summary>
    CombatMod? picked;
    long touchTime;

    public FramePhase FramePhase => FramePhase.Work;

    /// <summary>A tap on somebody who lives here sends the player's own hero, any other the nearest one; held, the finger leads the hero along.</summary>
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
        // Who stands beside the hero talks again.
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

    /// <summary>Where a hero can get to, as close as possible to what is touched.</summary>
    Vector2 Clamp(Vector2 point)
    {
        var (min, max) = ColliderSystem.GetInstance().Sight;
        return Vector2.Clamp(CombatShow.FieldAt(point), Vector2.Max(min, new(template.leftTop.X, template.rightBottom.Y)),
            Vector2.Min(max, new(template.rightBottom.X, template.leftTop.Y)));
    }
}
