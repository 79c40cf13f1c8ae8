using System.Globalization;
using Lantern.Game.Combat;
using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>All the stats of one fighter, as the fight counts them at this moment.</summary>
public sealed class CombatInfoDialog : BaseDialog<CombatInfoDialog>
{
    static readonly (string Name, StateType Min, StateType Max)[] attacks =
    [
        ("近战", StateType.MeleeMinAttack, StateType.MeleeMaxAttack),
        ("远程", StateType.RangeMinAttack, StateType.RangeMaxAttack),
        ("魔法", StateType.MagicMinAttack, StateType.MagicMaxAttack),
    ];

    RowList<StatLine, StatRow> txFullState = null!;

    /// <summary>Nobody hides it.</summary>
    public void Show(CombatModule? actor)
    {
        if (actor is null)
        {
            Hide();
            return;
        }
        txFullState.Show(LinesOf(actor.GetCombat()));
        Show();
    }

    /// <summary>What counts most at a glance, with the attack in which the fighter is best.</summary>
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

    internal static IEnumerable<StatLine> LinesOf(CombatMod fighter)
    {
        foreach (var (name, min, max) in attacks)
            yield return new(Word(name), RangeOf(fighter, min, max));
        foreach (var state in Enum.GetValues<StateType>())
            if (fighter.GetCombatState(state) is not 0 and var value && !IsCovered(state))
                yield return new(EnumUtil.GetInstance().Enum2Name(state), ItemUtil.GetInstance().GetCombatStateValueString(state, value));
    }

    /// <summary>Accuracy lifts the weakest blows.</summary>
    static string RangeOf(CombatMod fighter, StateType min, StateType max)
    {
        var (low, high) = (fighter.GetCombatState(min), fighter.GetCombatState(max));
        var lift = Math.Min(fighter.GetCombatState(StateType.Accuracy), 80) / 100f * (high - low);
        return string.Create(CultureInfo.InvariantCulture, $"{Math.Min(low + lift, high):0}-{high}");
    }

    /// <summary>The attributes and attacks that the ranges above are made of.</summary>
    static bool IsCovered(StateType state) => state
        is >= StateType.Strength and <= StateType.MaxAttack or StateType.MoveSpeedPercent or StateType.AttackDistance
        or >= StateType.MeleeMinAttack and <= StateType.MagicMaxAttack or >= StateType.MeleeAttack and <= StateType.MagicAttack;

    protected override Node Build() => Window("详细属性", Scroll(txFullState = Rows<StatLine, StatRow>(48, "", 2)));
}

sealed record StatLine(string Name, string Value);

sealed class StatRow : ListRow<StatLine>
{
    Label txName = null!;
    Label txValue = null!;

    protected override void Show(StatLine line) => (txName.Text, txValue.Text) = (line.Name, line.Value);

    protected override Node Build() => Row(txName = Muted("", 26).OneLine().GrowX(), txValue = Text().Bold().Right()).Padding(new Insets(12, 0));
}
