/*
 * Leads one hero through a single long session in which a fight or a journey is cut short by
 * leaving the world, changing the language or closing the game. After leaving and after closing,
 * CompareWithServer checks that both sides hold the same role. The steps build on each other: the
 * hero stays where the previous one left him, so their order matters.
 */
using Lantern.Game.Combat;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Tests.Account;

namespace Lantern.Tests.World;

/// <summary>A player interrupts one action with another. Client and server must agree on the hero afterwards.</summary>
public sealed class InterruptionTests : AccountTest
{
    [Fact]
    public void Interrupted_actions_leave_client_and_server_with_the_same_hero()
    {
        EnterWorld();
        Travel("竹林小径");
        See("竹林小径");
        RunBoth(12);
        // The hero must have earned something first, or equal values of zero would prove little.
        WaitFor(static () => RoleManager.GetInstance().GetCurrentLocalRoleState()!.exp.Value > 0);

        // Returns to the role list during a fight, with the inventory open.
        Open<InventoryPanel>();
        LeaveWorld();
        See("小灯\n");
        Assert.False(View<InventoryPanel>().IsShown);
        Click("进入游戏");
        See("竹林小径");
        CompareWithServer();

        // Changes the language during a fight.
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        // Lets the views and names refresh before they are read.
        RunBoth(1);
        See("Bamboo Path");
        // One ASCII letter at the start is enough to tell a translated name from a Chinese one.
        Assert.All(CombatManager.GetInstance().GetCombatMods(CombatTag.Mob), static mob => Assert.True(char.IsAscii(mob.GetCombatModule().GetCombatName()[0])));
        LanguageManager.GetInstance().SetLanguageType(LanguageType.CN);
        See("竹林小径");

        // Closes the game during a journey.
        Travel("希初村");
        // The client moves first and the server learns of it later. Restarting before that would
        // lose the journey, and the hero would wake up at the old place.
        WaitFor(() => IsAt("希初村"), "The server never heard of the journey.");
        RestartAndEnter();
        See("希初村");
        CompareWithServer();
    }

    static void Travel(string place) => GameUtil.GetInstance().ChangeMap(IndexOf(place));

    static int IndexOf(string place) => DataTemplate.Shipped.mapNodeTemplates.First(node => node.name == place).index.Value;

    bool IsAt(string place)
    {
        var isThere = false;
        RunOnServer(session => isThere = session.Role.MapData.MapIndex == IndexOf(place));
        return isThere;
    }

    void CompareWithServer()
    {
        // The fight goes on for a while before the comparison, so that the sides must agree after
        // new kills too.
        RunBoth(6);
        WaitFor(IsEqual, "The two sides never agreed.");
    }

    bool IsEqual()
    {
        var isEqual = false;
        // Reads both sides within one action on the server, which keeps the server's values from
        // changing between the comparisons.
        RunOnServer(session =>
        {
            var (serverRole, clientRole) = (session.Role, RoleManager.GetInstance().GetCurrentLocalRoleState()!);
            var inventory = RoleInventoryManager.GetInstance();
            isEqual = serverRole.StateData.Exp == clientRole.exp.Value && serverRole.StateData.SoulExp == clientRole.soulExp.Value
                && serverRole.StateData.Level == clientRole.level.Value
                && serverRole.MapData.MapIndex == clientRole.mapId.Value
                && serverRole.RoleInventoryData.SpriteStones == inventory.roleInventoryData.Value.SpriteStones;
        });
        return isEqual;
    }
}
