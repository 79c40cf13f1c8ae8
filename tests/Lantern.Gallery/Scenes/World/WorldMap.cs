using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Gallery.Scenes.World;

/// <summary>The world map with a party of three and the bosses. The hero has just set out for another place.</summary>
public class WorldMap : GameScene
{
    protected virtual string Target => "萤火原";
    protected virtual string Place => "青石桥";
    protected virtual int SoulLevel => 12;

    protected override void Open()
    {
        var hero = Role(1, "青松", 14, 12, SoulLevel).StateData;
        (hero.AttackPower, hero.SoulExp, hero.MapIndex) = (SoulLevel * SoulLevel, 3_205, IndexOf(Place));
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(hero));
        SyncUtils.GetInstance().SetRoleId(hero.Id);
        TeamManager.GetInstance().RefreshTeamState(new TeamData
        {
            Version = 1,
            TeamMemberValues = { Member(hero), Member(Role(2, "小满", 5, 18, 12).StateData, Place), Member(Role(3, "月白", 3, 18, 12).StateData, "野猪岭") },
        });
        GameUtil.GetInstance().currentMap.Value = Shipped.Data.mapNodeTemplates.Named(Place);
        Open<WorldMapPanel>();
        Receive(Messages.WorldBosses,
            new WorldBossData { WorldBossValues = { Shipped.Data.worldBossTemplates.Select(static boss =>
                new WorldBossValue { Index = boss.index.Value }) } });
        if (Target == Place)
            return;
        RoleManager.GetInstance().GetCurrentLocalRoleState()!.targetMapId = IndexOf(Target);
        Later(0.2f, () => GameUtil.GetInstance().currentMap.Value = Shipped.Data.mapNodeTemplates.Named(Target));
    }

    static TeamMemberValue Member(RoleStateData state, string? place = null)
    {
        if (place is not null)
            state.MapIndex = IndexOf(place);
        return new() { StateData = state };
    }

    static int IndexOf(string place) => Shipped.Data.mapNodeTemplates.Named(place).index.Value;
}

/// <summary>The world map of a new hero, scrolled to a place that is still locked.</summary>
public sealed class WorldMapLockedPlace : WorldMap
{
    protected override string Place => "竹林小径";
    protected override string Target => "竹林小径";
    protected override int SoulLevel => 3;

    protected override void Open()
    {
        base.Open();
        View<WorldMapPanel>().MoveToTargetMap(Shipped.Data.mapNodeTemplates.Named("山神庙"));
        Receive(Messages.Vip, new Int32Array2Data { Values = { 4, 27 } });
    }
}

/// <summary>A place with treasure boxes. Their content is listed apart from what the monsters drop.</summary>
public sealed class WorldMapTreasure : WorldMap
{
    protected override string Place => "山神庙";
    protected override string Target => "山神庙";
    protected override int SoulLevel => 14;
}

/// <summary>The question whether to pay for the journey across the sea.</summary>
public sealed class WorldMapRide : WorldMap
{
    protected override string Place => "希初村";
    protected override string Target => "希初村";
    protected override int SoulLevel => 46;

    protected override void Open()
    {
        base.Open();
        Later(0.05f, static () => FindRide(View<MapNodeInfoDialog>().Node)!.Click());
    }

    /// <summary>Finds the button by its price, which ends with the icon of souls.</summary>
    static Button? FindRide(Node node) => node.GetComponent<Label>()?.Text.EndsWith("<sprite=54>)") == true
        ? node.GetComponentInParent<Button>()
        : node.Children.Select(FindRide).FirstOrDefault(static found => found is not null);
}

/// <summary>The map of the land across the sea. The chosen place brings the highest offline income.</summary>
public sealed class WorldMapDragonIsland : WorldMap
{
    protected override string Place => "化龙池";
    protected override string Target => "化龙池";
    protected override int SoulLevel => 66;

    protected override void Open()
    {
        base.Open();
        Receive(Messages.Vip, new Int32Array2Data { Values = { 4, 27 } });
    }
}

/// <summary>The income of a strong hero after a day offline, with the longest amounts to be expected.</summary>
public sealed class OfflineIncome : GameScene
{
    protected override void Open()
    {
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(Role(1, "青松", 14, 62, 64).StateData));
        GameUtil.GetInstance().currentMap.Value = Shipped.Data.mapNodeTemplates.Named("冰焰洞");
        Receive(Messages.OfflineIncome, new RoleOfflineIncome
        {
            OfflineDuring = 24 * 3600 + 720, SsValue = 23_368_381, SsAdditionScale = 0.06f, SoulValue = 46_736_762,
            ExpValue = 74_228_540, ExpAdditionScale = 0.07f, ChallengeTimes = 60,
            RewardItemValues = { Reward(Shipped.Data.equipmentTemplates.Named("赤帝剑"), 1), Reward("锦盒", 2), Reward("黑铁原石", 46), Reward("兽皮", 21), Reward("棉花", 18), Reward("木箱", 9) },
        });
    }

    static RewardItemValue Reward(string name, int number) => Reward(Shipped.Data.itemTemplates.Named(name), number);

    static RewardItemValue Reward(ItemTemplate item, int number) =>
        new() { ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNum = number };
}
