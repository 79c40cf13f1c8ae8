using Lantern.Game.Items;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>
/// The page of the guild's hunt: the boss that each member fights with their own party, its drops, and a button for the bosses that all
/// members fight together.
/// </summary>
public sealed class GuildHunterBossDialog : BaseDialog<GuildHunterBossDialog>
{
    Label txDesc = null!;
    Poster poster = null!;
    RowList<ShowDropValue, DropSlot> drops = null!;
    RowList<FightCard, FightRow> sharedFight = null!;
    Label txLeftTimes = null!;
    Label txPrice = null!;
    Button btOpen = null!;

    static IEnumerable<GuildHunterBossTemplate> HuntedBosses => GuildBossManager.Bosses(GuildBossType.HunterBoss);

    protected override void SetUp() => GuildBossManager.GetInstance().freeHunts.Bind(this, _ => ShowHunts());

    protected override void OnShow() => Request(Messages.GuildHunterBossTimes);

    protected override void Refresh()
    {
        var boss = HuntedBosses.First();
        txDesc.Text = boss.GetGlobalDesc();
        poster.Show(boss.mapModuleTemplate).Left(GuildBossManager.PartyFigures()).Right(PosterFigure.Foe(boss));
        drops.Show(DropSlot.Of(HuntedBosses));
        var killableBosses = GuildBossManager.Bosses(GuildBossType.Single).ToList();
        sharedFight.Show([new FightCard(killableBosses[0].mapModuleTemplate, Word("合力围猎"), Word("谁砍下的,都算大家的。"),
            Open<GuildShareBossDialog>) { Foes = [.. killableBosses.Select(PosterFigure.Foe)] }]);
        ShowHunts();
    }

    /// <summary>Shows the free hunts, or the price if none are left. The button is disabled until their number is known.</summary>
    void ShowHunts()
    {
        var hunts = GuildBossManager.GetInstance().freeHunts;
        txLeftTimes.Text = $"{Word("免费次数")}{Colon}{(hunts.IsKnown ? $"{hunts.Value}" : "--")}";
        btOpen.Interactable = hunts.IsKnown;
        txPrice.Text = hunts is { IsKnown: true, Value: 0 } ? $"{Word("价格")}{Colon}<color=#849BE4>{HuntedBosses.First().challengeCost}<sprite=23></color>" : "";
    }

    protected override Node Build() => Lobby.Of("公会猎魂", txDesc = Muted(), poster = Node.Create<Poster>(),
        [
            Row(Lobby.Fact("stamper", txLeftTimes = Text()).GrowX(),
                (txPrice = Text("", 28)).Bold().OneLine()),
            Lobby.ActionBar(btOpen = PrimaryButton("挑战", Open<GuildHunterBossSelectDialog>)),
        ],
        Heading("奖励"),
        drops = Rows<ShowDropValue, DropSlot>(Row()),
        sharedFight = Rows<FightCard, FightRow>(Column().GrowY()));
}

/// <summary>An item that a fight can drop, shown without text.</summary>
sealed class DropSlot : ListRow<ShowDropValue>
{
    ItemSlot slot = null!;

    /// <summary>Returns everything that these bosses can drop, the guild coins first.</summary>
    public static IEnumerable<ShowDropValue> Of(IEnumerable<GuildHunterBossTemplate> bosses) => bosses
        .SelectMany(static boss => boss.dropDetail.allDropValues.Concat(boss.dropDetail.randomDropValues))
        .SelectMany(static group => group.dropInfoWeightValues).Select(static drop => drop.itemTemplate)
        .Prepend(ScriptObjectManager.GetInstance().GetItemTemplate(GuildDonation.CoinItem)!).Distinct()
        .Select(static item => new ShowDropValue(new() { itemTemplate = item }));

    protected override void Show(ShowDropValue drop) => slot.Show(drop.dropInfoWeightValue.itemTemplate);

    protected override Node Build() => slot = ItemSlot();
}
