/*
 * Presents one living world boss and the ways to act on it: fight it, go to its place, or look at
 * its ranks and rewards. Show stores the boss and opens the page, Refresh fills in what depends on
 * the template, and ShowState updates health and buttons. ShowState also runs when the boss list
 * or the current map changes.
 */
using Lantern.Game.Items;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The page of a living world boss. A hero who is strong enough can fight it in any of its places.</summary>
public sealed class WorldBossDialog : BossLobby<WorldBossDialog>
{
    WorldBossValue boss = new();
    Label txPlaces = null!;
    Label txChallenge = null!;
    Button btChallenge = null!;
    Button btRank = null!;
    Button btGo = null!;

    static WorldBossManager Manager => WorldBossManager.GetInstance();

    WorldBossTemplate? Template => WorldBossManager.Template(boss.Index);

    public void Show(WorldBossValue worldBossValue)
    {
        // Must be set before the check, because Template looks up the index of this field. With an
        // unknown index the dialog isn't opened.
        boss = worldBossValue;
        if (Template is null)
            return;
        Show();
    }

    protected override void SetUp()
    {
        Manager.bosses.Bind(this, _ => ShowState());
        GameUtil.GetInstance().currentMap.Bind(this, _ => ShowState());
    }

    protected override void Refresh()
    {
        if (Template is not { } template)
            return;
        ShowBoss(template, boss.CurrentHp, boss.MaxHp, BossDrops.Of(template));
        txPlaces.Text = Word("出没地点") + Colon + string.Join(Word(","), template.mapNodeTemplates.Select(static place => place.GetName()));
        btRank.Node.Active = template.dropDetail.killMobRankDrops.Count > 0;
        ShowState();
    }

    /// <summary>Updates the health, which other players reduce as well. Closes the dialog if the boss is dead.</summary>
    void ShowState()
    {
        if (!IsShown || Template is not { } template)
            return;
        // Matches by index, so a boss that returns under the same index replaces the stored one. A
        // missing entry closes the dialog only if the list is known; until then the last values
        // stay.
        if (Manager.bosses.FirstOrDefault(listed => listed.Index == boss.Index) is { } newState)
            boss = newState;
        else if (Manager.bosses.IsKnown)
        {
            Hide();
            return;
        }
        ShowHealth(boss.CurrentHp, boss.MaxHp);
        var isHere = template.mapNodeTemplates.Contains(GameUtil.GetInstance().currentMap.Value!);
        LabelButton(btChallenge, txChallenge, template, "挑战", isHere ? null : "距离过远");
        // Without a role the comparison with null is false, so the button stays hidden. For a boss
        // of level 50, a role at 49 doesn't see it, one at 50 does, if it is elsewhere.
        btGo.Node.Active = !isHere && Role?.unlockLevel.Value >= template.level.Value;
    }

    protected override Node Facts() => Pressable(Lobby.Fact("treasure-map", txPlaces = Text()), () => ShowPlace(Template));

    /// <summary>
    /// The callbacks read the boss when pressed, so they use the entry that ShowState stored last.
    /// </summary>
    protected override Node[] ActionButtons() =>
    [
        btRank = Lobby.Ranks(() => View<ActiveMobsRaidRankDialog>().OpenForWorldBoss(boss.Index)),
        Lobby.Rewards(() => View<BoxInfoDialog>().Show(Template!)),
        btChallenge = PrimaryButton(txChallenge = Text(), () => Manager.StartChallengeWorldBoss(boss)),
        btGo = PrimaryButton("前往", () => ShowPlace(Template)),
    ];
}
