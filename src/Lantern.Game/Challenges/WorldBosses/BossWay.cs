using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>
/// The way to a boss that walks about. Whoever has set out for one is offered the fight where he arrives, in passing: by then he may be
/// busy with something else.
/// </summary>
public sealed class BossWay : Singleton<BossWay>, IStartsWithGame
{
    readonly Watched<WorldBossTemplate?> target = RoleInGame.Value<WorldBossTemplate?>(null);
    WorldBossTemplate? reached;
    Invitation? offer;

    static WorldBossManager Bosses => WorldBossManager.GetInstance();

    static MapNodeTemplate? Here => GameUtil.GetInstance().currentMap.Value;

    /// <summary>The nearest place where it can be fought, of those that are open to the hero.</summary>
    public static MapNodeTemplate? PlaceOf(WorldBossTemplate boss) => RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role && Here is { } here
        ? boss.mapNodeTemplates.Where(place => HuntGuide.IsOpen(place, here, role)).MinBy(place => here.GetRoad(place).Count)
        : null;

    public void SetOut(WorldBossTemplate boss, MapNodeTemplate place)
    {
        if (GameUtil.GetInstance().SpecialAction())
        {
            Toast("无法操作");
            return;
        }
        AutoDungeon.GetInstance().StopChallenge();
        GameUtil.GetInstance().ChangeMap(place.index.Value);
        target.Value = boss;
        PanelManager.GetInstance().ShowGround(andQuestions: false);
    }

    protected override void Init()
    {
        GameUtil.GetInstance().currentMap.AddListener(Arrive);
        GameUtil.GetInstance().fightPlace.AddListener(_ => Withdraw());
        Bosses.bosses.AddListener(_ => { if (reached is { } boss && Bosses.Find(boss) is null) Withdraw(); });
    }

    void Arrive(MapNodeTemplate? place)
    {
        Withdraw();
        if (target.Value is not { } boss || RoleManager.GetInstance().GetCurrentLocalRoleState()?.targetMapId.Value > 0)
            return;
        target.Value = null;
        if (Bosses.Find(boss) is null || !boss.mapNodeTemplates.Contains(place!))
            return;
        reached = boss;
        offer = QuietNews.GetInstance().Ask(boss.sprite, BossInfoDialog.NameOf(boss), "挑战", () =>
        {
            if (Bosses.Find(boss) is { } living)
                Bosses.StartChallengeWorldBoss(living);
        });
    }

    void Withdraw()
    {
        QuietNews.GetInstance().Withdraw(offer);
        (offer, reached) = (null, null);
    }
}
