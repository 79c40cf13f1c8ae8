/*
 * Tests reading, claiming and deleting mails, alone and all at once, with the mails placed
 * directly into the server's mailbox. Play opens the empty mail panel first, so mails added later
 * must reach a list that is already visible. Results are checked on both sides: texts that appear
 * or vanish on the client, and gems, items or new mails on the server.
 */
using Lantern.Game.Social;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Social;

public sealed class MailTests : AccountTest
{
    /// <summary>
    /// Title of the mail in which the server returns gifts that didn't fit into the bag.
    /// </summary>
    const string BagIsFullTitle = "[5]";

    [Fact]
    public void Mails_can_be_read_claimed_and_deleted()
    {
        Play();
        // Starting from zero makes the final 50 gems come from the mail alone.
        RunOnServer(static session => session.Account.Gems = 0);
        AddMails(MailWith("gems", gem: 50), MailWith("ore", ore: 3), MailWith("scrap", ore: 1), MailWith("news"));
        See("gems");
        Assert.Equal(4, MailManager.GetInstance().newMails.Value);
        // Four mails but three claim buttons, since "news" carries no gift.
        Assert.Equal(3, Texts.Count(static text => text == "领取"));

        Click("scrap");
        See("青铜原石 x1");
        // Deleting an unclaimed mail discards its gift, so the ore counted at the end is 3 and not
        // 4.
        Click("删除");
        WaitUntilGone("scrap");
        Click("ore");
        // Opening "scrap" and "ore" marks both as read, which takes the count from 4 to 2.
        WaitFor(static () => MailManager.GetInstance().newMails.Value == 2);
        View<MailDialog>().Node.Click("领取");
        WaitUntilGone("ore");
        Click("一键领取");
        WaitUntilGone("gems");
        WaitFor(() => !Texts.Any(static text => text is "一键领取" or "领取中..."));
        // A mail without gifts is removed in the same way once it has been read.
        Click("news");
        View<MailDialog>().Node.Click("领取");
        WaitUntilGone("news");
        RunOnServer(session =>
        {
            Assert.Equal(50, session.Owned(Money.Gems));
            Assert.Equal(3, session.Count(session.Data.itemTemplates[5]!));
        });
    }

    [Fact]
    public void Full_bag_moves_gifts_into_a_new_mail_and_stops_claiming_all()
    {
        Play();
        // With no slots the ore can't be stored, while gems need no slot. The ore mail comes
        // first, so the gems stay unclaimed if claiming stops there.
        RunOnServer(static session => session.Role.RoleInventoryData.ItemSlot = 0);
        AddMails(MailWith("ore", ore: 3), MailWith("gems", gem: 50));
        See("gems");
        Click("一键领取");
        WaitUntilGone("ore");
        See("一键领取");
        Assert.Contains("gems", Texts);
        RunOnServer(static session =>
            Assert.Equal(3, session.Get<RoleMail>().RoleMailValues.Single(static mail => mail.MailTitle == BagIsFullTitle).RoleMailItemValue[0].ItemNum));

        // With a free slot, everything can be claimed.
        RunOnServer(static session => session.Role.RoleInventoryData.ItemSlot = 1);
        // Claims the gems and the mail with the returned ore, which now fits into the single slot.
        Click("一键领取");
        WaitUntilGone("gems");
        RunOnServer(static session => Assert.Equal(3, session.Count(session.Data.itemTemplates[5]!)));
    }

    [Fact]
    public void Mail_list_is_shown_as_loading_while_the_server_is_away()
    {
        Play();
        See("还没有邮件");
        View<MailPanel>().Hide();
        RunBoth(0.1);
        CloseServer();
        // Without forgetting the loaded list, the panel could show it again as empty instead of
        // waiting for the server.
        MailManager.GetInstance().mails.Forget();
        Open<MailPanel>();
        RunBoth(1);
        Assert.DoesNotContain(Texts, static text => text.StartsWith("还没有邮件"));
        Assert.Single(View<MailPanel>().Node.Shown<SwayingLantern>());
    }

    void Play()
    {
        EnterWorld();
        Open<MailPanel>();
        See("还没有邮件");
    }

    void AddMails(params RoleMailValue[] mails) => RunOnServer(session =>
    {
        foreach (var mail in mails)
        {
            mail.Id = session.NewId();
            // The server clock is divided by 1000 to get seconds, and 3600 puts the expiry an hour
            // ahead.
            mail.ExpireDate = session.Now / 1000 + 3600;
            session.Get<RoleMail>().RoleMailValues.Add(mail);
        }
    });

    void WaitUntilGone(string text) => WaitFor(() => !Texts.Contains(text), $"'{text}' stays.");

    static RoleMailValue MailWith(string title, int gem = 0, int ore = 0)
    {
        var mail = new RoleMailValue { MailTitle = title, Gem = gem };
        // An amount of zero adds no item entry at all, so a mail made with only a title has no
        // gift. Item 5 is the one the tests count in the bag.
        if (ore > 0)
            mail.RoleMailItemValue.Add(new RoleMailItemValue { ItemIndex = 5, ItemType = (int)ItemType.Item, ItemNum = ore });
        return mail;
    }
}
