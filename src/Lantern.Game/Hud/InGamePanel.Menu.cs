using Lantern.Game.Social;

namespace Lantern.Game.Hud;

public sealed partial class InGamePanel
{
    const int MenuRows = 2, FewestColumns = 4;

    /// <summary>
    /// The menu, in the order in which its buttons stand. A feature that can be opened adds its one line below its name:
    /// <code>
    /// // Skills
    /// Tile("spell-book", "技能", Open&lt;RoleSkillPanel&gt;).Marked(NotifyManager.GetInstance().newSkillPoint),
    /// </code>
    /// </summary>
    static Node[] MenuButtons() =>
    [
        // Bag

        // Skills

        // Hero

        // Monster cards

        // Artifacts

        // Crafting

        // Shop

        // Market

        // Mail
        Tile("envelope", "邮件", Open<MailPanel>).Marked(MailManager.GetInstance().newMails),

        // Friends, party, guild

        // Rankings

        // Arena

        // Draws

        // Daily bonus

        // Raids

        // Gem store

    ];

    static GridLayout Menu()
    {
        var buttons = MenuButtons();
        return Grid(Math.Max(FewestColumns, (buttons.Length + MenuRows - 1) / MenuRows), 136, buttons);
    }
}
