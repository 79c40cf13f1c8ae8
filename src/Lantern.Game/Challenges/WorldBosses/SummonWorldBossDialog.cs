/*
 * Follows one summoned boss while its page is open. Show stores the boss and Refresh fills the
 * whole page, while ShowState runs on every change of the manager's list, takes over the newest
 * values and updates only the health. When the boss is no longer in a known list, the page closes
 * itself.
 */
using Lantern.Game.Items;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The page of a summoned boss, which can be fought from anywhere until its time is over.</summary>
public sealed class SummonWorldBossDialog : BossLobby<SummonWorldBossDialog>
{
    const int MaxRewards = 16;

    SummonWorldBossValue boss = new();
    Label txChallenge = null!;
    Button btChallenge = null!;

    static SummonWorldBossManager Manager => SummonWorldBossManager.GetInstance();

    WorldBossTemplate? Template => WorldBossManager.Template(boss.Index);

    public void Show(SummonWorldBossValue summonWorldBossValue)
    {
        // Must come before the check, because Template looks up the index of the stored boss.
        boss = summonWorldBossValue;
        if (Template is null)
            return;
        Show();
    }

    protected override void SetUp() => Manager.bosses.Bind(this, _ => ShowState());

    protected override void Refresh()
    {
        if (Template is not { } template)
            return;
        ShowBoss(template, boss.CurrentHp, boss.MaxHp,
            [.. template.GetDropList().Take(MaxRewards).Select(static item => new ShowDropValue(new() { itemTemplate = item }))]);
        LabelButton(btChallenge, txChallenge, template, "挑战");
        ShowState();
    }

    void ShowState()
    {
        // The binding to the list can also call this while the page is hidden.
        if (!IsShown || Template is null)
            return;
        // Compared by id, since the same kind of boss can be summoned more than once. The stored
        // value is replaced so that the countdown and the challenge button use the newest one.
        if (Manager.bosses.FirstOrDefault(listed => listed.Id == boss.Id) is { } newState)
            boss = newState;
        else if (Manager.bosses.IsKnown)
        {
            // The list is known and lacks the boss, so it is gone. While the list is still
            // unknown, the last health stays visible.
            Hide();
            return;
        }
        ShowHealth(boss.CurrentHp, boss.MaxHp);
    }

    protected override Node Facts() => Lobby.Fact("hourglass", Text().CountsDown(() => Manager.EndOf(boss),
        static secondsLeft => $"{Word("剩余时间")}{Colon}{TimeUtils.GetInstance().GetTimeStringDetail(secondsLeft)}"));

    protected override Node[] ActionButtons() => [btChallenge = PrimaryButton(txChallenge = Text(), () => Manager.StartChallengeSummonWorldBoss(boss))];
}
