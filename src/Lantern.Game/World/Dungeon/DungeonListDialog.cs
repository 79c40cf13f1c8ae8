/*
 * Turns the server's dungeon list into a page of cards. Each opening requests fresh data; when the
 * answer resets DungeonInfoManager's list, the binding made in SetUp rebuilds the rows through
 * CardOf. Pressing a card opens DungeonDialog for its dungeon, and the button below starts
 * AutoDungeon once the player has confirmed.
 */
using Lantern.Game.Market;
using Proto;

namespace Lantern.Game.World;

/// <summary>The list of dungeons, with their monsters, today's remaining attempts and the required soul level.</summary>
public sealed class DungeonListDialog : BaseDialog<DungeonListDialog>
{
    RowList<FightCard, FightRow> rows = null!;

    protected override void SetUp() => DungeonInfoManager.GetInstance().dungeons.Bind(this, _ => Refresh());

    protected override void OnShow()
    {
        DungeonInfoManager.GetInstance().RequestList();
        // The answer decides whether the automatic button in Build is visible: it needs more than
        // 0 days left.
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPAutoPotion);
    }

    protected override void Refresh() => rows.Show(DungeonInfoManager.GetInstance().dungeons.Select(CardOf));

    static FightCard CardOf(RoleDungeonValue value)
    {
        // Never null here, because ShownDungeons has already dropped the entries without a
        // template.
        var dungeon = ScriptObjectManager.GetInstance().GetDungeonTemplate(value.DungeonIndex)!;
        var times = value.LeftTimes > 0 ? $"{value.LeftTimes}" : "<color=#f33>0</color>";
        var isChosen = value.MatchTargetDungeonIndex == value.DungeonIndex;
        var seekers = $"{Word("找队友")}{Colon}{value.MatchRoleNumber}";
        // With LeftTimes 2, MaxTimes 3 and LeftResetTimes 1 the attempts read "2/3(4)": the number
        // in brackets adds the resets left to the daily maximum, not to the attempts left.
        return new FightCard(dungeon.mapModuleTemplate, dungeon.GetName(),
            $"{DungeonInfoManager.LevelText(dungeon, "L")}  {times}/{value.MaxTimes}({value.LeftResetTimes + value.MaxTimes})",
            () => View<DungeonDialog>().Show(dungeon))
        {
            Foes = [.. FoesOf(dungeon)],
            Condition = FightCard.SoulLevelCondition(dungeon.unlockLevel.Value),
            Note = value.MatchRoleNumber <= 0 ? "" : isChosen ? seekers : $"<color=#{Theme.Paper.ToHex()}>{seekers}</color>",
            IsChosen = isChosen,
        };
    }

    /// <summary>Returns each kind of monster once, the boss last.</summary>
    internal static IEnumerable<PosterFigure> FoesOf(DungeonTemplate dungeon) =>
        dungeon.spawnDetail.turnValues.SelectMany(static turn => turn.mobInfoValues).Select(static mob => mob.monsterTemplate).Distinct()
            .Select(PosterFigure.Foe);

    static void AskToStartAll() => Ask("自动挑战所有能进的地牢,直到今天的次数用完?", AutoDungeon.GetInstance().StartAllDungeon);

    protected override Node Build() => Page("地牢",
        Scroll(rows = Rows<FightCard, FightRow>(FightRow.Height, "还没有地牢。")).Awaits(DungeonInfoManager.GetInstance().dungeons),
        Row(
            Lobby.Shop(Open<RandomShopDialog>).Marked(RandomShopManager.GetInstance().canRefill), Spacer(),
            Button("自动", AskToStartAll).Width(300).Height(104).ShownWhile(VipManager.GetInstance().Watch(VipTypes.VIPAutoPotion), static days => days > 0)));
}
