/*
 * Plays the first minutes of a new hero through the visible interface: travel, open a pack, put on
 * a piece of equipment, gain levels and travel on. Buttons are found by their text, and the red
 * dots are checked between the steps, because they are what guides the player. Steps that depend
 * on the game's progress are followed by WaitFor instead of an immediate assertion.
 */
using Lantern.Game.Combat;
using Lantern.Game.Items;
using Lantern.Game.World;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;

namespace Lantern.Tests.World;

public sealed class FirstMinutesTests : AccountTest
{
    [Fact]
    public void A_new_player_finds_his_way_by_the_main_buttons_and_the_red_dots()
    {
        EnterWorld();
        Click("出发冒险");
        Click("前往");
        WaitFor(static () => CombatManager.GetInstance().GetCombatMods(CombatTag.Mob).Count > 0);

        // The villagers' pack, and what is in it.
        Assert.True(IsMarked("背包"));
        Click("背包");
        Assert.True(IsMarked("补给"));
        View<InventoryPanel>().Show(ItemType.Supplies);
        Press("新手行囊");
        Click("打开");
        // Opening the pack must move the dot from one tab to the other, since the supplies are
        // used up and equipment has arrived.
        WaitFor(() => !IsMarked("补给") && IsMarked("装备"));
        // A guardian is of no use without his shield.
        Act(static session => session.Give(session.Data.equipmentTemplates.Single(static piece => piece.name == "青囊书")));
        View<InventoryPanel>().Show(ItemType.Equipment);
        foreach (var piece in new[] { "斗笠" })
        {
            Press(piece);
            Click("佩戴");
            WaitFor(() => !Cells(piece).Any());
        }
        View<InventoryPanel>().Hide();
        Assert.False(IsMarked("背包"));
        // Nothing but the level changes here, so the returning dot must be due to it.
        Act(static session => session.Role.StateData.Level = 3);
        WaitFor(() => IsMarked("背包"));

        // Stronger, he travels on.
        Click("世界地图");
        Click("青石桥");
        Click("前往");
        WaitFor(static () => GameUtil.GetInstance().currentMap.Value!.name == "青石桥");
    }

    /// <summary>
    /// A cell whose item is not found yields null and matches no name.
    /// </summary>
    IEnumerable<UiInventoryItem> Cells(string name) => Game.Scene.Shown<UiInventoryItem>().Where(cell => ItemUtil.GetInstance().Find(cell.Item)?.name == name);

    void Press(string name)
    {
        WaitFor(() => Cells(name).Any());
        Cells(name).First().Node.Shown<Button>().First().Click();
    }

    /// <summary>A button or a tab.</summary>
    bool IsMarked(string name) => Game.Scene.Shown<Component>()
        .Any(shown => (shown is Lantern.Engine.Widgets.Button or Lantern.Engine.Widgets.Toggle)
            && shown.Node.Texts().Any(text => text.StartsWith(name)) && HasDot(shown.Node));

    /// <summary>
    /// Looks at direct children only, and a dot under a hidden parent does not count.
    /// </summary>
    static bool HasDot(Node node) => node.Children.Any(static child => child is { Name: "Dot", ActiveInHierarchy: true });
}
