/*
 * Follows one party through its whole life on a server: joining strangers, leaving them,
 * recruiting companions, fighting, removing a member and travelling. The client's member list,
 * Party, is compared with the heroes that take part in the combat, HeroIds, since the two are kept
 * by different managers and can drift apart. Changes made through RunOnServer reach the client
 * only later, so each step waits for its effect before the next one begins. ChooseAction operates
 * the member list as a player would.
 */
using Lantern.Game.Combat;
using Lantern.Game.Foundation.Values;
using Lantern.Game.Hud;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Tests.Account;

namespace Lantern.Tests.World;

/// <summary>Tests the party of a new hero, with a real server.</summary>
public sealed class CompanionTests : AccountTest
{
    /// <summary>
    /// Found by name, so the test depends on exactly one shipped place being called this.
    /// </summary>
    static readonly int bambooPath = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "竹林小径").index.Value;

    static WatchedList<TeamMemberInfo> Party => TeamManager.GetInstance().members;
    /// <summary>
    /// Sorted, because the combat may hold the heroes in another order than the party does.
    /// </summary>
    static IEnumerable<long> HeroIds => CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero)
        .Select(static hero => hero.GetCombatModule().GetCombatRoleId()).Order();

    [Fact]
    public void A_party_fights_and_travels_together_and_can_remove_a_member()
    {
        EnterWorld();

        Click("社交");
        Click("队伍");
        Click("加入别人的队伍");
        See("魂力:1~99");
        Click("魂力:1~99");
        // The new hero and the stranger who leads the party.
        WaitFor(static () => Party.Count == 2);
        Assert.False(TeamManager.GetInstance().IsLeader);
        ChooseAction(1, "离开队伍");
        WaitFor(static () => Party.Count == 1);
        TeamManager.GetInstance().TeamStartRecruit(new() { MinSoulPower = 1, MaxSoulPower = 99 });
        WaitFor(static () => TeamManager.GetInstance().recruiting.Value);
        RunOnServer(session =>
        {
            // The query is lazy: WouldJoin is asked about a person only after the previous one has
            // been added, so it judges the party as it has become. Three companions and the hero
            // make four.
            foreach (var person in ComputerPlayers.All(session).Select(session.For).Where(person => PartyInvitations.WouldJoin(person, session)).Take(3))
                PartyInvitations.AddCompanion(person, session);
        });
        WaitFor(static () => Party.Count == 4);
        // Nobody stops the recruiting here; the full party has to end it.
        WaitFor(static () => !TeamManager.GetInstance().recruiting.Value);

        GameUtil.GetInstance().ChangeMap(bambooPath);
        WaitFor(static () => CombatManager.GetInstance().GetCombatMods(CombatTag.Mob).Count > 0);
        Assert.Equal(Party.Select(static member => member.RoleId).Order(), HeroIds);
        Assert.All(Party, static member => Assert.True(member.combatModule!.IsActive));

        // Read before the removal, since Party[1] is somebody else afterwards.
        var (removed, name) = (Party[1].RoleId, Party[1].encryptionTeamMemberValue.encryptionRoleStateData.name);
        // The member is removed while lying on the ground, so a revival that is still due must not
        // bring him back.
        Party[1].combatModule!.GetCombat().Destroy();
        ChooseAction(1, "踢出队伍");
        WaitFor(static () => Party.Count == 3);
        // Leaves time for a removed hero to reappear, which the next checks would notice.
        RunBoth(3);
        Assert.DoesNotContain(removed, HeroIds);
        Assert.DoesNotContain(name, Texts);

        RunOnServer(static session =>
        {
            // Changes only the number, so the equipment has to be adapted right after it.
            session.Role.StateData.Level = 20;
            ComputerPlayers.AdaptToLevel(session);
        });
        GameUtil.GetInstance().ChangeMap(DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "雾隐林").index.Value);
        // The way to the destination leads through these places in this order. The party has to be
        // complete at each stop, not just at the end.
        foreach (var stop in (string[])["青石桥", "野猪岭", "山神庙"])
        {
            WaitFor(() => GameUtil.GetInstance().currentMap.Value?.name == stop);
            RunBoth(0.5);
            // The first member is the player's own hero, who isn't among the other players.
            Assert.All(Party.Skip(1), static member => Assert.Contains(member.RoleId, OtherPlayerManager.GetInstance().ShownPlayers));
        }
    }

    /// <summary>Chooses an action for a party member and confirms it after the countdown on the button.</summary>
    void ChooseAction(int index, string action)
    {
        Game.Scene.Shown<UiTeamMemberItem>().ElementAt(index).Node.Shown<Button>().First().Click();
        Click(action);
        // During the countdown the label has a bracket with the seconds after it. The wait below
        // compares whole texts, so it ends only when the bracket is gone.
        See("确定(");
        WaitFor(() => Texts.Contains("确定"));
        Click("确定");
    }
}
