using Lantern.Game.Combat;

namespace Lantern.Game.Hud;

/// <summary>Lists a fighter's health, mana, stats and buffs as plain text, for debugging fights.</summary>
public sealed class UiShowPlayerState : SceneSingleton<UiShowPlayerState>
{
    static readonly StateType[] statTypes = Enum.GetValues<StateType>();

    CombatMod? player;
    Label txText = null!;
    string buffString = "";

    protected override Node DefaultParent => UiRoot.GetInstance().Notices;

    /// <summary>Shows this fighter from now on.</summary>
    public void BindPlayer(CombatModule combatModule)
    {
        player?.RemoveStateChangedListener(OnStateChanged);
        player?.GetBuffMod().RemoveBuffChangedListener(OnBuffChanged);
        player = combatModule.GetCombat();
        player.GetBuffMod().AddBuffChangedListener(OnBuffChanged);
        OnBuffChanged(BuffChangedAction.Updated, player.GetBuffMod().GetBuffs());
        player.AddStateChangedListener(OnStateChanged);
    }

    public void OnStateChanged()
    {
        if (player is null)
            return;
        var left = player.GetTempCombatState();
        var stats = statTypes.Select(kind => (Kind: kind, Value: player.GetCombatState(kind))).Where(static stat => stat.Value > 0);
        txText.Text = $"HP:{left.hp}/{player.GetCombatState(StateType.MaxHp)} MP:{left.mp}/{player.GetCombatState(StateType.MaxMp)} "
            + $"CP:{left.cp}/{player.GetCombatState(StateType.MaxCp)}\n{string.Concat(stats.Select(static stat => $"{stat.Kind}:{stat.Value}\n"))}{buffString}";
    }

    void OnBuffChanged(BuffChangedAction action, List<CombatBuffData> buffs)
    {
        buffString = string.Concat(buffs.Select(static buff => $"Lv.{buff.buffLevel} {buff.buffTemplate?.name}[{buff.stack}]:{buff.buffLeftDuring:0}s\n"));
        OnStateChanged();
    }

    protected override Node Build() =>
        Column(txText = Text("", 18).Plain()).Padding(new Insets(Theme.SmallGap)).On(Theme.Glass).Pin(0, 1, Theme.SmallGap, -Theme.SmallGap);
}
