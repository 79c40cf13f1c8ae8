/*
 * Checks the hero's card in the main panel: the experience line with its offer to turn experience
 * into souls, and the sound of a level-up. Both tests put role states into RoleManager themselves,
 * open InGamePanel and read the scene or the list of played sounds.
 */
using Lantern.Game.Hud;
using Lantern.Game.Role;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Hud;

public sealed class HeroCardTests : AccountTest
{
    /// <summary>
    /// The rows enclose both limits. Level 64 offers no transfer even with 20 million, and level 65
    /// offers none at exactly 10 million but does with one point more. The number in brackets is
    /// UnlockLevel.
    /// </summary>
    [Theory]
    [InlineData(1, 12, "Lv.1[3](12/24 50.00%)", false)]
    [InlineData(64, 20_000_000, "Lv.64[3](20000000/646429503 3.09%)", false)]
    [InlineData(65, 10_000_000, "Lv.65[3](10000000/799200687 1.25%)", false)]
    [InlineData(65, 10_000_001, "Lv.65[3](10000001/799200687 1.25%)", true)]
    // Above the highest level of the table, no required experience is shown.
    [InlineData(71, 5, "Lv.71[3](5)", false)]
    public void Experience_above_10_million_can_become_souls_from_level_65_on(int level, long exp, string expText, bool canTransfer)
    {
        OpenGame();
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData
        {
            Id = 1, Name = "青松", JobId = 14, Level = level, UnlockLevel = 3, Exp = exp
        }));
        View<InGamePanel>().Show();
        // Some cultures format percentages with a space before the sign, so it is removed to make
        // the result independent of the machine.
        Assert.Contains(expText, Texts.Select(static text => text.Replace(" %", "%")));
        var buttons = Game.Scene.Shown<ExpTransfer>().Single().Node.Shown<Button>().ToList();
        Assert.Equal(canTransfer, buttons.Count == 1);
        if (!canTransfer)
            return;
        buttons[0].Click();
        // For 10,000,001 experience, the text that follows the click names 2,000,000.
        See(":2,000,000<sprite=54>");
    }

    [Fact]
    public void Level_up_sound_is_played_once_and_only_for_the_current_hero()
    {
        OpenGame();
        GameSettings.GetInstance().effectVolume.Value = 1;
        List<LocalRoleState> roles = [];
        // The listener has to be added before the list is refreshed, since it is what fills the
        // local list, in the order of the message.
        RoleManager.GetInstance().AddRoleListChangedListener(roles.AddRange);
        RoleManager.GetInstance().RefreshRoleList(new RoleList { Roles = { new RoleData { StateData = new RoleStateData { Id = 1, JobId = 14, Level = 3 } },
            new RoleData { StateData = new RoleStateData { Id = 2, JobId = 5, Level = 9 } } } });
        var (own, other) = (roles[0], roles[1]);
        RoleManager.GetInstance().SetCurrentLocalRoleState(own);
        View<InGamePanel>().Show();
        // Only this level-up may be heard. The next one belongs to a hero who isn't current, and
        // the later switch raises the level on the card from 4 to 10, which must not be taken for
        // a level-up either.
        ReceiveLevelUp(own, 4);
        ReceiveLevelUp(other, 10);
        RoleManager.GetInstance().SetCurrentLocalRoleState(other);
        RoleManager.GetInstance().InvokeCurrentRoleStateChangedListener();
        Assert.Single(Game.Audio.Played, static clip => clip.Name.StartsWith("level-up"));
        See("Lv.10");

        // The message carries the new level in the 32-bit values and the hero's id in the 64-bit
        // values.
        static void ReceiveLevelUp(LocalRoleState role, int level) =>
            Receive(Messages.LevelUp, new IntArrayData { Int32Values = { level }, Int64Values = { role.id.Value } });
    }
}
