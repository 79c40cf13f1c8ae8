using System.Globalization;
using Lantern.Game.Combat;
using Lantern.Game.Foundation.Widgets;

namespace Lantern.Game.Role;

/// <summary>Shows the current stats of a fighter.</summary>
public sealed class CombatInfoDialog : BaseDialog<CombatInfoDialog>
{
    static readonly (string Name, StateType Min, StateType Max)[] attacks =
    [
        ("近战", StateType.MeleeMinAttack, StateType.MeleeMaxAttack),
        ("远程", StateType.RangeMinAttack, StateType.RangeMaxAttack),
        ("魔法", StateType.MagicMinAttack, StateType.MagicMaxAttack),
    ];

    /// <summary>Headings of the groups of stats.</summary>
    static readonly string[] groupNames = ["攻击力", "防御", "技能", "克敌"];

    readonly RowList<StatLine, StatRow>[] statLists = [.. groupNames.Select(static _ => Rows<StatLine, StatRow>(TwoColumns()))];

    /// <summary>
    /// Opens the dialog, or closes it if the fighter is null. When opened from the bag, it also shows the hunter value (the role's total strength), and the hit
    /// rate even if it is 0.
    /// </summary>
    public void Show(CombatMod? fighter, bool isForBag = false)
    {
        if (fighter is null)
        {
            Hide();
            return;
        }
        Show(() => Fill(fighter, isForBag));
    }

    void Fill(CombatMod fighter, bool isForBag)
    {
        for (var group = 0; group < groupNames.Length; group++)
        {
            List<StatLine> lines = [.. LinesOf(fighter, group, isForBag)];
            statLists[group].Show(lines);
            statLists[group].Node.Parent!.Active = lines.Count > 0;
        }
    }

    /// <summary>Returns the most important stats, with the strongest of the three attacks.</summary>
    internal static IEnumerable<StatLine> SummaryOf(CombatMod fighter)
    {
        var (_, min, max) = attacks.MaxBy(attack => fighter.GetCombatState(attack.Max));
        return
        [
            new(Word("生命值"), $"{fighter.GetCombatState(StateType.MaxHp)}"),
            new(Word("魔力值"), $"{fighter.GetCombatState(StateType.MaxMp)}"),
            new(Word("攻击力"), RangeOf(fighter, min, max)),
            new(EnumUtil.GetInstance().Enum2Name(StateType.Defence), $"{fighter.GetCombatState(StateType.Defence)}"),
            new(EnumUtil.GetInstance().Enum2Name(StateType.Critical), $"{fighter.GetCombatState(StateType.Critical)}%"),
        ];
    }

    static IEnumerable<StatLine> LinesOf(CombatMod fighter, int group, bool isForBag)
    {
        if (group == 0)
            foreach (var (name, min, max) in attacks)
                yield return new(Word(name), RangeOf(fighter, min, max));
        // The attack speed comes right after the attacks.
        foreach (var state in Enum.GetValues<StateType>().OrderBy(static state => state != StateType.AttackSpeed))
            if (UiResourcesManager.GetInstance().GetStateTypeTypeIndex(state) == group
                && ((isForBag && state == StateType.HitRate) || (fighter.GetCombatState(state) != 0 && !HasNoOwnLine(state))))
                yield return new(EnumUtil.GetInstance().Enum2Name(state),
                    ItemUtil.GetInstance().GetCombatStateValueString(state, fighter.GetCombatState(state)));
        if (group == 0 && isForBag)
            yield return new(Word("狩猎值"), $"{fighter.GetCombatState().attackPower:N0}");
    }

    /// <summary>Returns the lowest and highest attack as text. Each point of accuracy raises the lower value by 1% of the difference, up to 80%.</summary>
    static string RangeOf(CombatMod fighter, StateType min, StateType max)
    {
        var (low, high) = (fighter.GetCombatState(min), fighter.GetCombatState(max));
        var increase = Math.Min(fighter.GetCombatState(StateType.Accuracy), 80) / 100f * (high - low);
        return string.Create(CultureInfo.InvariantCulture, $"{Math.Min(low + increase, high):0}-{high}");
    }

    /// <summary>
    /// Returns whether a stat gets no line of its own: the attributes, relative speed, attack distance, and the attacks, which are shown as ranges.
    /// </summary>
    static bool HasNoOwnLine(StateType state) => state
        is >= StateType.Strength and <= StateType.MaxAttack or StateType.MoveSpeedPercent or StateType.AttackDistance
        or >= StateType.MeleeMinAttack and <= StateType.MagicMaxAttack or >= StateType.MeleeAttack and <= StateType.MagicAttack;

    static GridLayout TwoColumns()
    {
        var grid = Grid(2, 48);
        grid.Spacing = new(Theme.LargeGap, Theme.SmallGap);
        return grid;
    }

    protected override Node Build() => Window("详细属性",
        Scroll(Column([.. groupNames.Select((name, group) => Card(Heading(name), statLists[group]).Node)])));
}

sealed record StatLine(string Name, string Value);

sealed class StatRow : ListRow<StatLine>
{
    Label txName = null!;
    Label txValue = null!;

    protected override void Show(StatLine line) => (txName.Text, txValue.Text) = (line.Name, line.Value);

    protected override Node Build() => Row(txName = Muted("", 26).OneLine().GrowX(), txValue = Text().Bold().Right());
}
