/*
 * Watches the state that goals are found from, and calls LookSoon whenever some of it changes.
 * What the server doesn't announce is covered in two ways: AskAround requests it when a role
 * enters and after a fight, and FollowSwarm and FollowBoxes set timers for moments that are known
 * beforehand. Some handlers also drop remembered choices that no longer hold, before the next look
 * reads them.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Hud;

/// <summary>What may change the next thing to do.</summary>
public sealed partial class Goals
{
    /// <summary>
    /// Added to the wait so that the question comes after the lobby's end and not right at it: with
    /// 40 seconds left it goes out after 43.
    /// </summary>
    const int SecondsForNews = 3;

    protected override void Init()
    {
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => LookSoon());
        RoleSkillManager.GetInstance().AddLocalRoleSkillChangedListener(_ => LookSoon());
        Bag.roleInventoryData.AddListener(_ => LookSoon());
        Bag.GetRoleInventoryItemData().AddListener(_ => LookSoon());
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().AddListener(_ => LookSoon());
        BagNews.GetInstance().hasPack.AddListener(_ => LookSoon());
        BagNews.GetInstance().better.AddListener(_ => LookSoon());
        GameUtil.GetInstance().currentMap.AddListener(OnPlace);
        NewbieGuideManager.GetInstance().current.AddListener(_ => LookSoon());
        NewbieGuideManager.GetInstance().isRead.AddListener(_ => LookSoon());
        DungeonGate.GetInstance().dungeons.AddListener(_ => LookSoon());
        ActiveMobsRaidManager.GetInstance().lobby.AddListener(FollowSwarm);
        ArtifactManager.GetInstance().reports.AddListener(_ => LookSoon());
        DailyLoginBonusManager.GetInstance().waiting.AddListener(_ => LookSoon());
        MailManager.GetInstance().newMails.AddListener(_ => LookSoon());
        WorldBossManager.GetInstance().bosses.AddListener(_ => LookSoon());
        SummonWorldBossManager.GetInstance().bosses.AddListener(_ => LookSoon());
        QuietNews.GetInstance().invitation.AddListener(_ => LookSoon());
        RaidManager.GetInstance().raids.AddListener(_ => LookSoon());
        RaidManager.GetInstance().times.AddListener(_ => LookSoon());
        ArenaManager.GetInstance().duels.AddListener(_ => LookSoon());
        ExchangeManager.GetInstance().vault.AddListener(_ => LookSoon());
        TeamManager.GetInstance().members.AddListener(_ => LookSoon());
        TeamManager.GetInstance().recruiting.AddListener(_ => LookSoon());
        MapBoxManager.GetInstance().own.AddListener(FollowBoxes);
        GuildManager.GetInstance().guild.AddListener(_ => LookSoon());
        MobCardManager.GetInstance().progress.AddListener(_ => LookSoon());
        GameUtil.GetInstance().fightPlace.AddListener(OnFight);
        RoleInGame.GetInstance().AddListener(OnRole);
        // HearLimit keeps the answer in soldOut, which Banner checks before it offers something to
        // buy.
        ServerMsgManager.GetInstance().On(Messages.BuyLimit, HearLimit);
    }

    /// <summary>One can join it for a while only, and the server tells no one when that begins.</summary>
    void FollowSwarm(ActiveMobsRaidInfo? lobby)
    {
        LookSoon();
        if (lobby is not null)
            Later(ActiveMobsRaidManager.GetInstance().LobbyEnds.SecondsLeft + SecondsForNews, AskForSwarm, ActiveMobsRaidManager.GetInstance());

        static void AskForSwarm()
        {
            // Checked when the timer fires, as the hero may have left the game during the wait.
            if (RoleInGame.GetInstance().IsAnyIn)
                Request(Messages.MobsRaid);
        }
    }

    /// <summary>The server tells no one when the wait for one is over.</summary>
    void FollowBoxes(IReadOnlyList<OwnBox> boxes)
    {
        LookSoon();
        // One timer is enough, for the box that opens next. It calls this method again with the
        // same list: with boxes due in 60 and 300 seconds it waits 60, then 240, and then finds
        // none waiting and stops.
        if (boxes.Where(static own => !own.Opens.IsOver).MinBy(static own => own.Opens.EndsAt) is { } next)
            Later(next.Opens.SecondsLeft, () => FollowBoxes(boxes), MapBoxManager.GetInstance());
    }

    /// <summary>Who comes back to a village wants to be led on from there again.</summary>
    void OnPlace(MapNodeTemplate? place)
    {
        // Keys without a village stay, and so do those of the village he is in now; a null place
        // drops those of every village. Removing during the loop is allowed for a Dictionary in
        // current .NET, while adding a key would make it throw.
        foreach (var key in left.Keys.Where(key => key.Village is not null && key.Village != place))
            left.Remove(key);
        LookSoon();
    }

    void OnFight(IndexTemplate? place)
    {
        LookSoon();
        // Null means that he is in no fight place any more, so what the fight has changed can be
        // asked for.
        if (place is null)
            AskAround();
    }

    void OnRole(RoleStep step)
    {
        // What was left, counted or sold out belongs to the hero before, and must not hide goals
        // from the next.
        if (step == RoleStep.Changes)
            Forget();
        if (step != RoleStep.Enters)
            return;
        AskAround();
        // Artifacts are asked for on entering and not in AskAround, so the end of a fight doesn't
        // repeat this.
        foreach (var artifact in World.GetArtifactTemplates())
            ArtifactManager.GetInstance().Ask(artifact);
    }

    /// <summary>What the server doesn't say by itself, and fights change.</summary>
    static void AskAround()
    {
        Request(Messages.Dungeons);
        Request(Messages.MobsRaid);
        Request(Messages.MobCardUpgrade);
        Request(Messages.WorldBosses);
        Request(Messages.RaidBosses);
        Request(Messages.FinishedMapBoxes);
        Request(Messages.Guild);
        Request(Messages.ExchangeVault);
        // Below this soul level no ranks are requested, and the level also picks the tier to ask
        // for.
        if (RoleManager.GetInstance().SoulLevel >= ArenaRules.DuelLevel)
            Request(Messages.PkRanks, ArenaRules.TierOf(RoleManager.GetInstance().SoulLevel));
    }
}
