using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// A fight for a share of another player's treasure box, on the stage of the current place. The larger the share, the more damage the
/// box's defenders deal.
/// </summary>
public sealed class MapBoxBattleManager : TwoSidedFight<MapBoxBattleManager, BoxBattleInfo>, IStartsWithGame
{
    const float BoxSize = 1.15f;

    static readonly Vector2 boxPosition = new(0, 2.2f);

    protected override MapModuleTemplate Stage => MapManager.GetInstance().StageHere;

    protected override int FoeBuff => DefenderBuffOf(state.Value!.RobberyType);

    /// <summary>
    /// Returns the index of the buff that the defenders have when this share of a box (in percent) is at stake; 0 = none. For small
    /// shares it reduces their damage.
    /// </summary>
    public static int DefenderBuffOf(int share) => share switch
    {
        5 => 370,
        10 => 0,
        15 => 371,
        25 => 372,
        _ => 369,
    };

    public void Refresh(BoxBattleInfo battle)
    {
        if (!GameUtil.GetInstance().SpecialAction())
            Begin(battle, battle.MineTeamMemberValues, battle.EnemyTeamMemberValues, Deadline.In(battle.LeftDuring));
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.PVP, () => IsRunning, weakHeals: true, withoutOuterBuffs: true);
        ServerMsgManager.GetInstance().On(Messages.BoxBattle, Refresh);
    }

    /// <summary>Puts the treasure box between the two sides.</summary>
    protected override void Enter()
    {
        base.Enter();
        var box = MapBoxManager.GetInstance().boxesOfOthers.items.SelectMany(static owner => owner.MapCompleteBoxValues)
            .FirstOrDefault(box => box.BoxId == state.Value!.BoxId);
        var color = ItemUtil.GetInstance().GetRarityColor((Rarity)(box?.Rarity ?? 0));
        CombatShow.GetInstance().AddObject("locked-chest", Color.Lerp(color, Theme.Night, 0.6f), BoxSize, boxPosition);
    }

    protected override void Report() => RDPUtils.GetInstance().Report(ResultOf(state.Value!.Version), Messages.BoxBattleResult);
}
