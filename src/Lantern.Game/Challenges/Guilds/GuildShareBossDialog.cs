/*
 * Lists the guild's shared bosses from the local templates and lays the server's state over them.
 * Showing the dialog requests that state by boss index; when killableBosses changes, the binding
 * made in SetUp shows the list again, and each row looks up its own state. A challenge passes
 * through GuildBossManager.Challenge before GuildShareBossManager begins the fight.
 */
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The bosses that the whole guild kills together, over many fights.</summary>
public sealed class GuildShareBossDialog : BaseDialog<GuildShareBossDialog>
{
    RowList<GuildHunterBossTemplate, UiShareBossItem> content = null!;

    static IEnumerable<GuildHunterBossTemplate> Bosses => GuildBossManager.Bosses(GuildBossType.Single);

    protected override void SetUp() => GuildBossManager.GetInstance().killableBosses.Bind(this, _ => Refresh());

    protected override void OnShow() => Request(Messages.GuildShareBosses, new Int32Array2Data { Values = { Bosses.Select(static boss => boss.index.Value) } });

    protected override void Refresh() => content.Show(Bosses);

    protected override Node Build() => Page("合力围猎", content = Rows<GuildHunterBossTemplate, UiShareBossItem>(Column().GrowY()));
}

sealed class UiShareBossItem : ListRow<GuildHunterBossTemplate>
{
    BossCard card = null!;
    Button btChallenge = null!;

    /// <summary>Shows a boss, with full health until the server has sent its state.</summary>
    protected override void Show(GuildHunterBossTemplate boss)
    {
        var condition = GuildBossManager.GuildLevelCondition(boss.unlockLevel.Value);
        card.Show(boss.mapModuleTemplate, boss, $"Lv.{boss.level} {boss.GetName()}", condition);
        // Matched by index, so neither the order of the states nor a missing one matters. Without
        // a state, the template's MaxHp serves as both numbers.
        var state = GuildBossManager.GetInstance().killableBosses.FirstOrDefault(known => known.Index == boss.index.Value);
        var (health, maxHealth) = state is null
            ? (boss.GetStateValue(StateType.MaxHp).Value, boss.GetStateValue(StateType.MaxHp).Value)
            : (state.CurrentHp, state.MaxHp);
        // A dead boss gets an empty bar whatever its health says, and a maximum below 1 gives 0
        // instead of a division by zero. The cast keeps the fraction: 250 of 1000 gives 0.25,
        // where whole numbers would give 0.
        var healthShare = state is { IsDead: true } || maxHealth < 1 ? 0 : Math.Clamp((float)health / maxHealth, 0, 1);
        card.ProgressBar.Value = healthShare;
        card.ProgressText.Text = state is { IsDead: true } ? $"<color=#f33>{Word("已被击杀")}</color>" : $"{health:N0}({healthShare:P0})";
        btChallenge.Interactable = condition == "";
    }

    /// <summary>Begins the fight and closes the dialog, because some servers would begin another fight on a second tap.</summary>
    void Challenge() => GuildBossManager.Challenge(() =>
    {
        GuildShareBossManager.GetInstance().Challenge(Item.index.Value);
        View<GuildShareBossDialog>().Hide();
    });

    /// <summary>
    /// DropSlot.Of takes several bosses, so the row's only one is wrapped in a list. Item is read
    /// on the tap, not when the row is built.
    /// </summary>
    protected override Node Build() => card = Node.Create<BossCard>().With(
        Button("奖励", () => View<BoxInfoDialog>().Show(DropSlot.Of([Item]).Select(static drop => drop.dropInfoWeightValue.itemTemplate))).GrowX(),
        (btChallenge = Button("挑战", Challenge)).GrowX());
}
