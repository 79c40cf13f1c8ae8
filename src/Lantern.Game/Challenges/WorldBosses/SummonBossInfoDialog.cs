/*
 * Previews the boss that a summoning item calls and sends the summons. Show stores the item's
 * detail before the base class shows the dialog, and Refresh fills the controls from it. Summon
 * passes the chosen access to SummonWorldBossManager and closes the dialog; the manager then opens
 * the page of the boss if it appears soon enough.
 */
using Lantern.Game.Items;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>The boss that an item summons, and the choice of who can join the fight.</summary>
public sealed class SummonBossInfoDialog : BossLobby<SummonBossInfoDialog>
{
    BossSummonDetail detail = new();
    Toggle tgTeam = null!;
    Toggle tgGuild = null!;
    Toggle tgAll = null!;
    Label txChallengeTime = null!;
    Label txSummon = null!;
    Button btSummon = null!;

    WorldBossTemplate? Boss => detail.worldBossTemplate;

    public void Show(BossSummonDetail bossSummonDetail)
    {
        detail = bossSummonDetail;
        Show();
    }

    protected override void Refresh()
    {
        if (Boss is not { } boss)
            return;
        ShowBoss(boss, boss.maxHp.Value, boss.maxHp.Value, BossDrops.OfSummoned(boss));
        txChallengeTime.Text = $"{Word("限时")}{Colon}<color=#f33><b>{boss.summonLifeTime}s</b></color>";
        // The button is disabled while the role's unlockLevel is below the boss's level, and then
        // names the required level instead of the action.
        LabelButton(btSummon, txSummon, boss, "召来");
        // The choices stay as they are, for the time when there is a party or guild again.
        tgTeam.Interactable = TeamManager.GetInstance().MemberCount > 1;
        tgGuild.Interactable = Role?.guildName is { Length: > 0 };
    }

    void Summon()
    {
        // Each toggle adds its own flag, so party and guild together send Party | Guild, and no
        // choice sends 0.
        SummonWorldBossManager.GetInstance().Summon(Boss!,
            (tgTeam.IsOn ? BossAccess.Party : 0) | (tgGuild.IsOn ? BossAccess.Guild : 0) | (tgAll.IsOn ? BossAccess.All : 0));
        Hide();
    }

    protected override Node[] Choices()
    {
        (tgTeam, tgGuild, tgAll) = (Toggle("队伍"), Toggle("公会"), Toggle("所有人"));
        // Set only while the dialog is being built. Refresh never touches IsOn, so a later choice
        // survives reopening.
        tgAll.IsOn = true;
        return [Heading("谁可以来"), Row(tgTeam.GrowX(), tgGuild.GrowX(), tgAll.GrowX())];
    }

    protected override Node Facts() => Lobby.Fact("hourglass", txChallengeTime = Text());

    protected override Node[] ActionButtons() =>
    [
        Lobby.Rewards(() => View<BoxInfoDialog>().Show(Boss!)),
        btSummon = PrimaryButton(txSummon = Text(), Summon),
    ];
}
