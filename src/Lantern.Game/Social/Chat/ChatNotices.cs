/*
 * Turns server messages about game events into system lines of the chat. Init registers one
 * handler per message; a handler looks up the game data it needs, then gives AddLine a delegate
 * that composes the text, and ChatManager stores the line. ChatLine runs that delegate when the
 * line is first shown and again after a change of the display language, so translated words and
 * names belong inside it, while checks that decide whether there is a line at all belong outside.
 * Role names must pass through EscapedName, as the text is shown with its tags.
 */
using Google.Protobuf;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>Converts the server's notices into chat lines. Notices about something that isn't in the game data are ignored.</summary>
public sealed class ChatNotices : Singleton<ChatNotices>, IStartsWithGame
{
    const int ForgeEventItemIndex = 1141;

    static DataTemplate Data => DataTemplate.Shipped;

    protected override void Init()
    {
        On(Messages.Notice, static notice => AddLine(() => ChatText.ReplaceEmojis(notice.NoticeContent, TextSprites.Current.Has)));
        On(Messages.FriendOnline, static names => AddLineWithName(names, static name => Word($"{name} 上线了")));
        On(Messages.GuildJoin, static names => AddLineWithName(names, static name => Word($"{name} 加入了公会")));
        On(Messages.ForgeNotice, OnForgeNotice);
        On(Messages.EnchantNotice, OnEnchantNotice);
        On(Messages.SummonNotice, OnSummonNotice);
        On(Messages.ForgeEventNotice, OnForgeEventNotice);
        On(Messages.ObtainItemNotice, OnObtainItemNotice);
        On(Messages.BossLootNotice, OnKillBossObtainItemNotice);
        On(Messages.GachaNotice, OnGachaNotice);
        On(Messages.GoodBoxNotice, OnGoodBoxNotice);
        On(Messages.BoxStolenNotice, OnBoxStolenNotice);
        On(Messages.BossReward, OnBossReward);
    }

    void OnForgeNotice(ForgeNotice notice)
    {
        // Checked on arrival, because once the line is added its delegate has to return some text.
        // An unknown index adds nothing.
        if (FindPiece(notice.EquipmentIndex) is { } piece)
            AddLine(() => notice.Success
                ? Word($"{EscapedName(notice.RoleName)}的 {piece.GetName()} 强化+{notice.ForgeLevel} 成功!")
                : Word($"{EscapedName(notice.RoleName)}的 {piece.GetName()} 强化+{notice.ForgeLevel} 失败!"));
    }

    void OnEnchantNotice(EnchantNotice notice)
    {
        // Both the piece and the skill must be found; if either is missing, there is no line.
        if (FindPiece(notice.EquipmentIndex) is { } piece && Data.skillTemplates[notice.EnchantSKillIndex] is { } skill)
            AddLine(() => Word($"{EscapedName(notice.RoleName)}的 [{piece.GetName()}] 附魔了 [Lv.{notice.EnchantSKillLevel} {skill.GetName()}]!"));
    }

    void OnSummonNotice(SummonNotice notice)
    {
        if (Data.worldBossTemplates[notice.BossIndex] is { } boss)
            AddLine(() => Word($"{EscapedName(notice.RoleName)} 召唤出了 [Lv.{boss.level} {boss.GetName()}]!"));
    }

    /// <summary>
    /// Adds the line even if the item isn't in the game data; the brackets are then empty.
    /// </summary>
    void OnForgeEventNotice(ForgeEventNotice notice) =>
        AddLine(() => Word($"玩家[{EscapedName(notice.RoleName)}]使用[{Data.itemTemplates[ForgeEventItemIndex]?.GetName()}],[强化活动]已开启!"));

    void OnObtainItemNotice(ObtainItemNotice notice)
    {
        // An index is only looked up together with its type. The source is named in plain text;
        // the obtained item is coloured by rarity and can be tapped.
        if (Data.FindItem(notice.FromItemIndex, notice.FromItemType) is { } source && Data.FindItem(notice.ObtainItemIndex, notice.ObtainItemType) is { } item)
            AddLine(() => Word($"{EscapedName(notice.RoleName)}从[{source.GetName()}]中获得了{Colored(item)}!"), LinkedItem(item));
    }

    void OnKillBossObtainItemNotice(KillBossObtainItemNotice notice)
    {
        if (Data.worldBossTemplates[notice.FromBossIndex] is { } boss && Data.FindItem(notice.ObtainItemIndex, notice.ObtainItemType) is { } item)
            AddLine(() => Word($"{EscapedName(notice.RoleName)}击败[{boss.GetName()}]获得了{Colored(item)}!"), LinkedItem(item));
    }

    void OnGachaNotice(GachaNotice notice)
    {
        // No item is passed to AddLine, so a tap on this line does nothing. The number stands in
        // the text instead, as in [name x3] for three pieces.
        if (Data.gachaTemplates[notice.GachaIndex] is { } gacha && Data.FindItem(notice.ItemIndex, notice.ItemType) is { } item)
            AddLine(() => Word($"{EscapedName(notice.RoleName)}从[{gacha.GetName()}]中获得了[{item.GetName()}x{notice.ItemNumber}]!"));
    }

    void OnGoodBoxNotice(GoodBoxNotice notice) => AddLine(() => Word($"{EscapedName(notice.RoleName)} 发现了{BoxName(notice.Rarity)}"));

    void OnBoxStolenNotice(BoxStolenNotice notice)
    {
        // Without a current role it can't be decided which of the two texts applies, so no line is
        // added.
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } own)
            return;
        // The message contains hundredths of a percent.
        var (boxRarity, stolenPercent) = (notice.BoxRarity, notice.StolenValue / 100);
        // The thief reads that the theft succeeded, any other role that the box was robbed. A
        // StolenValue of 2500 and a LeftValue of 7500 show as 25% and 75%.
        AddLine(() => (own.id.Value == notice.ThiefRoleId ? Word($"抢夺{BoxName(boxRarity)}成功,抢夺比例{stolenPercent}%!") : Word($"{BoxName(boxRarity)}被抢夺,抢夺比例{stolenPercent}%!"))
                   + Word($"(剩余{notice.LeftValue / 100}%)"));
    }

    void OnBossReward(BossRewardData data)
    {
        foreach (var reward in data.BossRewardValues)
        {
            // Skips just this reward; the others in the message still get their lines.
            if (Data.FindItem(reward.ItemIndex, reward.ItemType) is not { } item)
                continue;
            // Rewards carry only a role id, so the name comes from the message's list of roles. If
            // role 42 isn't listed there, the line shows "42".
            var name = data.BossRewardRoleValues.FirstOrDefault(role => role.RoleId == reward.RoleId)?.RoleName ?? $"{reward.RoleId}";
            // The variables are declared inside the loop, so each delegate keeps its own reward
            // and name although it runs later.
            AddLine(() => Word($"{EscapedName(name)} 获得 {Colored(item, $" x{reward.ItemNumber}")}"), LinkedItem(item, reward.ItemNumber));
        }
    }

    static void AddLineWithName(StringArrayData names, Func<string, string> getText)
    {
        // Matches exactly one value; an empty list or one with two names adds no line. The name is
        // escaped here, so getText must not escape it again.
        if (names.Values is [var name])
            AddLine(() => getText(EscapedName(name)));
    }

    static void AddLine(Func<string> getText, ItemData? item = null) => ChatManager.GetInstance().AddSystemLine(getText, item);

    /// <summary>Adds a handler that runs after the other handlers of the message.</summary>
    static void On<T>(IServerMessage<T> message, Action<T> handler) where T : class, IMessage<T>, new() =>
        ServerMsgManager.GetInstance().On(message, handler, order: 1);

    static EquipmentTemplate? FindPiece(int index) => ScriptObjectManager.GetInstance().GetEquipmentTemplate(index);

    static string EscapedName(string roleName) => Tags.Escape(roleName);

    /// <summary>
    /// The suffix goes inside the brackets and takes the colour too: " x3" gives [name x3].
    /// </summary>
    static string Colored(ItemTemplate item, string suffix = "") => ItemUtil.GetInstance().GetRarityColorString(item, $"[{item.GetName()}{suffix}]");

    /// <summary>
    /// Translates the box's name at the time of the call, so call it inside the delegate of a line.
    /// </summary>
    static string BoxName(int rarity) => ItemUtil.GetInstance().GetRarityColorString((Rarity)rarity, $"[{Word("地图宝箱")}]");

    /// <summary>Returns an item for a chat line, with nothing but its kind and number. A piece of equipment shows the stats that it can have.</summary>
    static ItemData LinkedItem(ItemTemplate item, int number = 1) => new()
    {
        ItemIndex = item.index.Value,
        ItemType = (int)item.itemType,
        ItemParam = item is EquipmentTemplate piece ? piece.NewItemParam : number,
    };
}
