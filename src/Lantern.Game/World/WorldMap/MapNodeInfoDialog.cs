using Lantern.Engine.Animation;
using Lantern.Game.Market;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>
/// Information about a place on the world map: its monsters, drops, requirements and offline income. The main button starts the
/// journey there. The layout is in MapNodeInfoDialog.View.cs.
/// </summary>
public sealed partial class MapNodeInfoDialog : BaseDialog<MapNodeInfoDialog>
{
    /// <summary>Indices of server buffs. Each increases one kind of income.</summary>
    const int StoneBuff = 93, SoulBuff = 84, ExpBuff = 2, KillBuff = 92;

    /// <summary>The chosen ride with an NPC, or null if the party walks.</summary>
    TransInfo? chosenRide;

    public MapNodeTemplate? Place { get; private set; }

    static LocalRoleState? Role => RoleManager.GetInstance().GetCurrentLocalRoleState();
    static MapNodeTemplate? Here => GameUtil.GetInstance().currentMap.Value;

    /// <summary>The dialog is a part of the world map, so going back closes the map.</summary>
    public override void Back() => View<WorldMapPanel>().Back();

    public void Show(MapNodeTemplate mapNodeTemplate)
    {
        (Place, chosenRide) = (mapNodeTemplate, null);
        Node.ScrollUp();
        if (IsShown)
            Refresh();
        else
            Show();
    }

    protected override void SetUp()
    {
        SetMute(true);
        GameUtil.GetInstance().currentMap.Bind(this, _ => RefreshForHero());
        GameUtil.GetInstance().challengePoints.Bind(this, _ => RefreshForHero());
        VipManager.GetInstance().Watch(VipTypes.VIPOffLineHunter).Bind(this, _ => RefreshForHero());
    }

    protected override void OnShow()
    {
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPOffLineHunter);
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(OnRoleChanged);
        this.PlayOpening();
    }

    protected override void OnHide() => RoleManager.GetInstance().RemoveCurrentRoleStateChangedListener(OnRoleChanged);

    void OnRoleChanged(LocalRoleState? role) => RefreshForHero();

    protected override void Refresh()
    {
        if (Place is { } place)
            ShowPlace(place);
        RefreshForHero();
    }

    /// <summary>Updates everything that depends on the hero and its current place.</summary>
    void RefreshForHero()
    {
        if (Place is not { } place || Role is not { } role)
            return;
        txRequirements.Text = string.Join("   ", RequirementsOf(place, role));
        noExpNote.Node.Active = !place.IsPeaceful && IncomeEstimate.LevelFactor(place.unlockLevel.Value, role.level.Value) <= 0;
        RefreshOfflineIncome(place, role);
        var rides = Here?.Destinations ?? [];
        rideList.Show(rides);
        rideList.Node.Active = rides.Count > 0;
        RefreshButton(place, role);
    }

    /// <summary>Returns the requirements of the place. Those that the hero doesn't meet are red.</summary>
    static IEnumerable<string> RequirementsOf(MapNodeTemplate place, LocalRoleState role)
    {
        return new[]
        {
            Requirement("魂力", place.unlockLevel.Value, role.unlockLevel.Value),
            Requirement("挑战点", place.challengeValue.Value, GameUtil.GetInstance().challengePoints.Value.Now),
            Requirement("狩猎值", place.attackPower.Value, role.attackPower.Value),
        }.OfType<string>();

        static string? Requirement(string name, int needed, int current) => needed <= 0
            ? null
            : current < needed ? $"<color=#f33>{Word(name)}≥{needed}</color>"
            : $"{Word(name)}≥{needed}";
    }

    /// <summary>Explains soul levels if the hero's soul level is too low for the place. Otherwise explains the hunter value if it is required.</summary>
    void Explain()
    {
        if (Role?.unlockLevel.Value < Place?.unlockLevel.Value)
            Explanations.SoulLevel();
        else if (Place?.attackPower.Value > 0)
            Explanations.HunterValue();
    }

    /// <summary>Updates the main button. If the soul level or hunter value is too low, a tap on the button explains how to raise it.</summary>
    void RefreshButton(MapNodeTemplate place, LocalRoleState role)
    {
        var obstacle = place.FindUnmetRequirement(Here, role.unlockLevel.Value, GameUtil.GetInstance().challengePoints.Value.Now, role.attackPower.Value);
        (txGo.Text, btGo.Interactable) = chosenRide is { } ride
            ? ($"{Word("传送")} {ride.cost:N0}<sprite=54>", role.unlockLevel.Value >= place.unlockLevel.Value)
            : place == Here ? (Word("当前位置"), false)
            : obstacle is { } missing ? (Word(missing.Text), false)
            : (Word("前往"), true);
        btExplain.Node.Active = place != Here && !btGo.Interactable && obstacle is { Name: "魂力" or "狩猎值" };
    }

    /// <summary>Shows the offline income per hour, estimated in the same way as on the server.</summary>
    void RefreshOfflineIncome(MapNodeTemplate place, LocalRoleState role)
    {
        var estimate = IncomeEstimate.Of(place, role.level.Value, role.attackPower.Value);
        var stoneShare = VipManager.GetInstance().GetTargetVIPLeftTimes(VipTypes.VIPOffLineHunter) > 0 ? 1 : IncomeEstimate.ShareWithoutService;
        incomePart.Node.Active = estimate.SpriteStones + estimate.Souls + estimate.Exp > 0;
        ShowAmount(txStones, estimate.SpriteStones * stoneShare, StoneBuff);
        ShowAmount(txSouls, estimate.Souls, SoulBuff);
        ShowAmount(txExp, estimate.Exp, ExpBuff);
        ShowAmount(txKills, estimate.Kills, KillBuff);

        static void ShowAmount(Label amount, float value, int buff)
        {
            amount.Node.Parent!.Active = value > 0;
            var hasBonus = ServerBuffManager.GetInstance().serverCombatBuffData.Value.Exists(data => data.buffTemplate?.index.Value == buff);
            amount.Text = $"{value:N0}{(hasBonus ? "(+15%)" : "")}";
        }
    }

    /// <summary>
    /// Chooses a ride, and scrolls the map to the destination if that is in the hero's land. A second tap on the ride starts the
    /// journey, even during a battle other than the idle battle.
    /// </summary>
    void ChooseRide(TransInfo ride)
    {
        if (ride == chosenRide)
        {
            StartJourney();
            return;
        }
        if (ride.target.mapType == Here?.mapType)
            View<WorldMapPanel>().MoveToTargetMap(ride.target);
        else
            Show(ride.target);
        View<WorldMapPanel>().MarkRide(ride.target);
        chosenRide = ride;
        RefreshForHero();
    }

    void Go()
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast(chosenRide is null ? "无法操作" : "无法切换地图!");
        else
            StartJourney();
    }

    void StartJourney()
    {
        if (chosenRide?.cost > Role?.soulExp.Value)
        {
            Toast("魂不足");
            return;
        }
        AutoDungeon.GetInstance().StopChallenge();
        if (chosenRide is { } ride)
            Request(Messages.Transfer, ride.target.index.Value);
        else
            GameUtil.GetInstance().ChangeMap(Place!.index.Value);
        View<WorldMapPanel>().Hide();
        NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.Travel);
    }
}
