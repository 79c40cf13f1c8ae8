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

    static WorldBossManager Bosses => WorldBossManager.GetInstance();

    WorldBossTemplate? Template => WorldBossManager.Template(boss.Index);

    public void Show(WorldBossValue worldBossValue)
    {
        boss = worldBossValue;
        if (Template is null)
            return;
        Show();
    }

    protected override void SetUp()
    {
        Bosses.bosses.Bind(this, _ => Follow());
        GameUtil.GetInstance().currentMap.Bind(this, _ => Follow());
    }

    protected override void Refresh()
    {
        if (Template is not { } template)
            return;
        ShowBoss(template, boss.CurrentHp, boss.MaxHp, BossDrops.Of(template));
        txPlaces.Text = Word("出没地点") + Colon + string.Join(Word(","), template.mapNodeTemplates.Select(static place => place.GetName()));
        btRank.Node.Active = template.dropDetail.killMobRankDrops.Count > 0;
        Follow();
    }

    /// <summary>Updates the health, which other players reduce as well. Closes the dialog if the boss is dead.</summary>
    void Follow()
    {
        if (!IsShown || Template is not { } template)
            return;
        if (Bosses.bosses.FirstOrDefault(known => known.Index == boss.Index) is { } known)
            boss = known;
        else if (Bosses.bosses.IsKnown)
        {
            Hide();
            return;
        }
        ShowLife(boss.CurrentHp, boss.MaxHp);
        var isHere = template.mapNodeTemplates.Contains(GameUtil.GetInstance().currentMap.Value!);
        LabelButton(btChallenge, txChallenge, template, "挑战", isHere ? null : "距离过远");
        btGo.Node.Active = !isHere && Role?.unlockLevel.Value >= template.level.Value;
    }

    protected override Node Facts() => Press(Lobby.Fact("treasure-map", txPlaces = Text()), () => ShowPlace(Template));

    protected override Node[] Acts() =>
    [
        btRank = Lobby.Ranks(() => View<ActiveMobsRaidRankDialog>().AskForWorldBoss(boss.Index)),
        Lobby.Rewards(() => View<BoxInfoDialog>().Show(Template!)),
        btChallenge = PrimaryButton(txChallenge = Text(), () => Bosses.StartChallengeWorldBoss(boss)),
        btGo = PrimaryButton("前往", () => ShowPlace(Template)),
    ];
}
