/*
 * Feeds invented chat messages to the client through Receive and holds the chat in several states
 * for a picture. Chats.Open sets the player's role, receives the talk, puts a ChatBox of its own
 * on the screen and calls Play half a second later. The scenes derived from Chats override Play to
 * click, scroll or open a dialog, or override Open to add more lines. ChatEmoji instead derives
 * from InGame and uses the chat box inside the game's own panel.
 */
using Lantern.Gallery.Scenes.Account;
using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.Hud;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.Social.Chat;
using Proto;

namespace Lantern.Gallery.Scenes.Social;

/// <summary>The chat with some lines of every kind, in the size that it has on the screen of the game.</summary>
public class Chats : GameScene
{
    protected const long OwnId = 1, PartnerId = 1000034;

    protected virtual float Height => 520;

    protected override void Open()
    {
        // The role and its id are set before any line arrives, so that lines sent with OwnId count
        // as the player's own from the start.
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(Role(OwnId, "青松", 14, 25, 19).StateData));
        SyncUtils.GetInstance().SetRoleId(OwnId);
        ReceiveTalk();
        var box = Node.Create<ChatBox>().Height(Height);
        UiRoot.GetInstance().Panels.Add(Column(Spacer(700), box).Padding(20).Background(Theme.Page).Stretch());
        // RequestTextDialog is hidden after Play, so that it can't cover the chat even if Play's
        // clicks have opened it.
        Later(0.5f, () =>
        {
            Play(box);
            View<RequestTextDialog>().Hide();
        });
    }

    protected virtual void Play(ChatBox box) { }

    /// <summary>
    /// Being static and without parameters, it can be handed to Later as it is. ChatScrolledUp does
    /// so and also calls it directly, to get more lines than the first talk brings.
    /// </summary>
    public static void ReceiveTalk()
    {
        PrivateChatManager.GetInstance().AddChat("小满", PartnerId);
        PrivateChatManager.GetInstance().AddChat("阿桃", 1000058);
        Receive(Messages.BossLootNotice, new KillBossObtainItemNotice
        {
            RoleName = "阿辰", FromBossIndex = Shipped.Data.worldBossTemplates.First().index.Value, ObtainItemIndex = 5, ObtainItemType = 1
        });
        ReceiveLine("阿辰", "终于!连着打了三个晚上 #101#");
        ReceiveLine("老张", "公会地牢开了,还剩一个半小时", ChatType.Guild);
        ReceiveLine("阿桃", "出一根法杖 240 #23#,九成新,还有一成是我的眼泪 #105#");
        ReceiveLine("小满", "等我一分钟,换把弓 #107#", ChatType.Private, PartnerId, OwnId);
        ReceiveLine("青松", "不急,我先睡一觉 #108#", ChatType.Private, OwnId, PartnerId);
        Receive(Messages.ForgeNotice, new ForgeNotice
        {
            RoleName = "柳影", EquipmentIndex = Shipped.Data.equipmentTemplates.Named("赤霄剑").index.Value, ForgeLevel = 9, Success = true
        });
        ReceiveLine("白露", "恭喜恭喜! #111##110#", stars: 60);
    }

    /// <summary>
    /// Role 2 differs from OwnId, so a line without a role comes from somebody else. Private lines
    /// must name both sides, the sender first and then the target.
    /// </summary>
    protected static void ReceiveLine(string name, string text, ChatType type = ChatType.World, long role = 2, long target = 0, int stars = 0) =>
        Receive(Messages.Chat, new RoleChatData
        {
            ChatName = name, ChatMsg = text, RoleId = role, ChatType = (int)type, TargetRoleId = target, RedStarNumber = stars
        });

    /// <summary>
    /// Walks the whole tree below the node and clicks a button for each image with this icon,
    /// without stopping at the first. An image with the icon but no button above it throws.
    /// </summary>
    protected static void Click(Node node, string icon)
    {
        if (node.GetComponent<Image>()?.Sprite == Icons.Get(icon))
            node.GetComponentInParent<Button>()!.Click();
        // Loops over a copy of the children, because a click may add or remove nodes while the
        // loop runs.
        foreach (var child in node.Children.ToList())
            Click(child, icon);
    }
}

public sealed class ChatChannels : Chats
{
    protected override void Play(ChatBox box) => Click(box, "chevron-down");
}

/// <summary>The chat when the player has scrolled up and new lines arrive.</summary>
public sealed class ChatScrolledUp : Chats
{
    protected override void Play(ChatBox box)
    {
        ReceiveTalk();
        // Scrolls 0.1 seconds before the next talk arrives, so that the new lines meet a view that
        // has already left the end.
        Later(0.1f, () => box.Node.GetComponentInChildren<ScrollView>()!.Offset = 0);
        Later(0.2f, ReceiveTalk);
    }
}

/// <summary>The list of emoji, which is shown instead of the menu.</summary>
public sealed class ChatEmoji : InGame
{
    protected override void Open()
    {
        base.Open();
        // Finds the emoji button by its place, the last child of the chat box's last child. A node
        // added behind either of them would make this click something else or throw.
        Later(PictureSeconds - 0.5f, () => View<InGamePanel>().Node.GetComponentInChildren<ChatBox>()!.Node.Children[^1].Children[^1]
            .GetComponent<Button>()!.Click());
    }
}

/// <summary>Lines with tags, line breaks or far too much text. None of them may change the lines around it.</summary>
public sealed class ChatNonsense : Chats
{
    protected override float Height => 900;

    protected override void Open()
    {
        base.Open();
        PrivateChatManager.GetInstance().AddChat("<b>名字很长很长</b>", PartnerId);
        PrivateChatManager.GetInstance().AddChat("名字很长很长很长", 5);
        // Covers closed and stray tags, three kinds of line break, an empty line, text from right
        // to left, characters outside the 16-bit range and lines of 10,000 to 12,000 characters.
        // The sender's name leaves a tag open too.
        foreach (var text in new[]
        {
            "<size=90><color=#f00>GROSS</color></size>", "<color=#FFD500>[GM]</color>免费宝石", "1 < 2 && 3 > 2 </color>", "a\nb\r\nc\u2028d", "",
            "שלום مرحبا \u202Egnorw", "😀 #999# #20# 𠮷",
            string.Concat(Enumerable.Repeat("很长的话", 2500)), new('W', 10_000), string.Concat(Enumerable.Repeat("Z\u0335\u0301\u0302", 3000)),
        })
            ReceiveLine("<b>阿辰", text);
    }
}

public sealed class ChatPlayer : Chats
{
    protected override void Play(ChatBox box) =>
        View<UnKnowRoleDialog>().Show(new RoleChatData { ChatName = "阿桃", ChatMsg = "出一根法杖 240 #23#,九成新,还有一成是我的眼泪 #105#", RoleId = 2 });
}
