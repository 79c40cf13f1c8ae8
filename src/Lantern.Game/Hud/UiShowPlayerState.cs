/*
 * Writes one fighter's current values into a text block in the corner and rewrites it whenever
 * that fighter reports a change. BindPlayer moves both listeners to the new fighter; buff changes
 * rebuild the cached buff text and then share the redraw in OnStateChanged.
 */
using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Lists a fighter's health, mana, stats and buffs as plain text, for debugging fights.</summary>
public sealed class UiShowPlayerState : SceneSingleton<UiShowPlayerState>
{
    static readonly StateType[] statTypes = Enum.GetValues<StateType>();

    CombatMod? fighter;
    Label txText = null!;
    string buffString = "";

    protected override Node DefaultParent => UiRoot.GetInstance().Notices;

    /// <summary>Shows this fighter from now on.</summary>
    public void BindPlayer(CombatModule combatModule)
    {
        // Detach from the previous fighter first, or its changes would keep triggering redraws
        // here.
        fighter?.RemoveStateChangedListener(OnStateChanged);
        fighter?.GetBuffMod().RemoveBuffChangedListener(OnBuffChanged);
        fighter = combatModule.GetCombat();
        fighter.GetBuffMod().AddBuffChangedListener(OnBuffChanged);
        // Called by hand to fill the buff text and draw at once, without waiting for the first
        // change.
        OnBuffChanged(BuffChangedAction.Updated, fighter.GetBuffMod().GetBuffs());
        fighter.AddStateChangedListener(OnStateChanged);
    }

    public void OnStateChanged()
    {
        if (fighter is null)
            return;
        var state = fighter.GetTempCombatState();
        // Only stats above 0 are listed, which keeps the text short.
        var stats = statTypes.Select(kind => (Kind: kind, Value: fighter.GetCombatState(kind))).Where(static stat => stat.Value > 0);
        txText.Text = $"HP:{state.hp}/{fighter.GetCombatState(StateType.MaxHp)} MP:{state.mp}/{fighter.GetCombatState(StateType.MaxMp)} "
            + $"CP:{state.cp}/{fighter.GetCombatState(StateType.MaxCp)}\n{string.Concat(stats.Select(static stat => $"{stat.Kind}:{stat.Value}\n"))}{buffString}";
    }

    void OnBuffChanged(BuffChangedAction action, List<CombatBuffData> buffs)
    {
        // The seconds are those at the last buff change, since state changes reuse this string.
        buffString = string.Concat(buffs.Select(static buff => $"Lv.{buff.buffLevel} {buff.buffTemplate?.name}[{buff.stack}]:{buff.buffLeftDuring:0}s\n"));
        OnStateChanged();
    }

    protected override Node Build() =>
        Column(txText = Text("", 18).Verbatim()).Padding(new Insets(Theme.SmallGap)).Background(Theme.Glass).Pin(0, 1, Theme.SmallGap, -Theme.SmallGap);
}
