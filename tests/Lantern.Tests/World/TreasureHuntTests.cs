/*
 * Plays one long treasure hunt against a real server: filling and claiming an own box, robbing a
 * foreign one, and beating a rival party. RunOnServer changes the server's state directly, while
 * clicks and visible texts drive and check the client. Answers arrive with a delay, so the test
 * polls with WaitFor before it relies on them. The steps build on each other: the token count and
 * the remaining robberies at the end result from the fights before.
 */
using Lantern.Game.Combat;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.World;
using Lantern.Tests.Account;

namespace Lantern.Tests.World;

/// <summary>Tests treasure boxes, robberies and rival parties, with a real server.</summary>
public sealed class TreasureHuntTests : AccountTest
{
    /// <summary>
    /// Index of the item that is counted after both fights, when the player must own exactly two.
    /// </summary>
    const int TokenIndex = 1316;

    static readonly MapNodeTemplate place = DataTemplate.Shipped.mapNodeTemplates.First(static place => place.mapTreasureTemplate is not null);

    static ReadOnlyList<CombatMod> Foes => CombatManager.GetInstance().GetCombatMods(CombatTag.EnemyHero);

    [Fact]
    public void The_player_opens_a_treasure_box_robs_another_and_defeats_a_rival_party()
    {
        EnterWorld();
        RunOnServer(session => Maps.Arrive(session, place));
        EndTurns(3);
        See("x8");
        Click("30%");
        See("还没有装满的宝箱");
        EndTurns(10);
        See("00:");
        Assert.False(GetButton("领取").Interactable);
        // A pass lets five minutes go by and reopens the dialog, until the server's data makes the
        // button usable.
        while (!GetButton("领取").Interactable)
            WaitFiveMinutes();
        Click("领取");
        See("获得比例");
        See("还没有装满的宝箱");
        PanelManager.GetInstance().CloseAllViews();

        Click("x8");
        See("次数:5/5");
        // Picks the last button whose only text ends in a percent sign, since the exact share on
        // it isn't fixed.
        Game.Scene.Shown<Button>().Last(static button => button.Node.Texts().Count() == 1 && button.Node.Texts().First().EndsWith('%')).Click();
        Click("2%");
        WaitFor(static () => Foes.Count == 1);
        Foes[0].Destroy();
        See("胜利");
        See("抢夺比列 2%");
        WaitFor(IsIdleBattleOn);
        PanelManager.GetInstance().CloseAllViews();

        RunOnServer(RivalParties.BeginFight);
        WaitFor(static () => Foes.Count == 1);
        Foes[0].Destroy();
        See("战斗胜利");
        // The next step needs the normal battle back, with the first team member active again.
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction() && TeamManager.GetInstance().members[0].combatModule is { IsActive: true });
        RunOnServer(static session => Assert.Equal(2, session.Count(session.Data.itemTemplates[TokenIndex]!)));

        Click("x8");
        See("次数:4/5");
        // The parent node on the road has no foreign boxes, so the same dialog must now show its
        // empty text.
        RunOnServer(static session => Maps.Arrive(session, place.rodeNode.parent!));
        See("这里没有别人的宝箱");
    }

    /// <summary>
    /// Calls the server's turn handler directly, so that no turn has to be fought. EndTurns(3)
    /// counts as three finished turns at the place.
    /// </summary>
    void EndTurns(int number) => RunOnServer(session =>
    {
        for (var turn = 0; turn < number; turn++)
            TreasureBoxes.OnTurnEnd(session, place);
    });

    /// <summary>Lets five minutes pass with the treasure dialog closed, then opens it again.</summary>
    void WaitFiveMinutes()
    {
        // Keeps the old box entry. Only when the entry differs has the new state arrived, and
        // until then the button would show old data.
        var before = MapBoxManager.GetInstance().own[0];
        View<MapTreasureDialog>().Hide();
        SkipMinutes(minutes: 5);
        EndRivalFight();
        Click("30%");
        WaitFor(() => MapBoxManager.GetInstance().own[0] != before);
        Game.Frame();
    }

    /// <summary>Ends the fight with a rival party, in case one has appeared meanwhile.</summary>
    void EndRivalFight()
    {
        // The fight is ended in the server's session first, and the message then makes the client
        // end it too.
        RunOnServer(static session =>
        {
            Fights.End(session, Fight.RivalParty);
            session.Send(Messages.MapBattleEnd);
        });
        WaitFor(IsIdleBattleOn);
    }

    /// <summary>
    /// The idle battle counts as running only when no special fight is on and a turn has begun.
    /// </summary>
    static bool IsIdleBattleOn() => !GameUtil.GetInstance().SpecialAction() && SpawnUtil.GetInstance().turnSize.Value > 0;

    Button GetButton(string text) => Game.Scene.Shown<Button>().Last(button => button.Node.Texts().Contains(text));
}
