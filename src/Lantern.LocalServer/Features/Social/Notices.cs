/*
 * Tells the session's players about a role's forgings, finds, boss loot and enchantments. The
 * forging and enchanting methods read the outcome from the piece itself, so they must be called
 * after it has been changed. Forgings, finds and loot are also passed to Congratulations, but
 * enchantments only produce notices. Nothing is remembered here, so calling a method again
 * announces the same thing again.
 */
using Lantern.LocalServer.Features.Talk;

namespace Lantern.LocalServer.Features;

/// <summary>Announces successes and failed forgings to everyone in the game, and lets computer players congratulate players.</summary>
static class Notices
{
    /// <summary>
    /// Announces an attempt to forge a piece to this level, if it could fail. Computer players congratulate on a success, and on a role's first
    /// forging even if it was safe.
    /// </summary>
    public static void AnnounceForging(Session session, ItemData piece, int level, bool isFirst = false)
    {
        var template = Pieces.TemplateOf(session, piece);
        // Success is inferred from the level now stored in the piece: for an attempt at level 7, a
        // stored 7 is a success and any other value a failure.
        var (isRisky, hasSucceeded) = (ItemUtil.GetInstance().GetForgeStarNum(template, level) > 0, piece.ItemExtraValue == level);
        if (isRisky)
            SendToAll(session, Messages.ForgeNotice, new ForgeNotice
            {
                RoleName = NameOf(session), Success = hasSucceeded, EquipmentIndex = piece.ItemIndex, ForgeLevel = level,
            });
        if (hasSucceeded && (isRisky || isFirst))
            Congratulations.Send(session, Occasion.NewForge, template.GetName, Speech.Untranslated(level));
    }

    /// <summary>
    /// Items are looked up by index and type together, so the notice carries both for the box and
    /// for the find.
    /// </summary>
    public static void AnnounceFind(Session session, ItemTemplate box, ItemTemplate found)
    {
        SendToAll(session, Messages.ObtainItemNotice, new ObtainItemNotice
        {
            RoleName = NameOf(session),
            FromItemIndex = box.index.Value,
            FromItemType = (int)box.itemType,
            ObtainItemIndex = found.index.Value,
            ObtainItemType = (int)found.itemType,
        });
        Congratulations.Send(session, Occasion.NewItem, found.GetName);
    }

    public static void AnnounceLoot(Session session, WorldBossTemplate boss, ItemTemplate found)
    {
        SendToAll(session, Messages.BossLootNotice, new KillBossObtainItemNotice
        {
            RoleName = NameOf(session),
            FromBossIndex = boss.index.Value,
            ObtainItemIndex = found.index.Value,
            ObtainItemType = (int)found.itemType,
        });
        Congratulations.Send(session, Occasion.NewItem, found.GetName);
    }

    /// <summary>Announces new enchantments, if the data marks them as worth announcing.</summary>
    public static void AnnounceEnchanting(Session session, ItemData piece)
    {
        var type = Pieces.TemplateOf(session, piece).equipmentType;
        // Gathers the noteworthy entries of every enchant template for this type of equipment,
        // since the piece doesn't say which template its skills came from.
        var remarkable = session.Data.enchantTemplates.SelectMany(enchant => ItemUtil.GetEnchantItems(enchant, type))
            .Where(static item => item.needNotice).ToList();
        // Each value packs a skill and its level, which is the last digit: 123 is skill 12 at
        // level 3. Each skill that reaches its notice level gets its own notice.
        foreach (var (skill, level) in ItemUtil.GetInstance().LongValue2SkillValue(piece.ItemExtraValue3).Select(static value => (value / 10, value % 10)))
            if (remarkable.Exists(item => item.skillTemplate.index.Value == skill && level >= item.noticeLevel))
                SendToAll(session, Messages.EnchantNotice, new EnchantNotice
                {
                    RoleName = NameOf(session), EquipmentIndex = piece.ItemIndex, EnchantSKillIndex = skill, EnchantSKillLevel = level,
                });
    }

    /// <summary>
    /// Unlike chat lines, notices aren't filtered by the receivers' block lists.
    /// </summary>
    public static void SendToAll<T>(Session session, IServerMessage<T> message, T notice) where T : IMessage<T>
    {
        foreach (var player in session.Players)
            player.Send(message, notice);
    }

    static string NameOf(Session session) => session.Role.StateData.Name;
}
