namespace Lantern.LocalServer.Features;

/// <summary>The letters that each role has received. Removes them when they expire.</summary>
static class Mails
{
    const int MaxItemsPerLetter = 10;

    /// <summary>Titles of letters with a player's own belongings: returned bids, won items, proceeds, unsold goods, and what didn't fit into the bag.</summary>
    static readonly string[] belongingsTitles = [MailTitle.Outbid, MailTitle.Won, MailTitle.Proceeds, MailTitle.Unsold, MailTitle.BagWasFull];

    static readonly TimeSpan lifetime = TimeSpan.FromDays(30);

    /// <summary>Minimum absence after which letters are kept longer, and the time for which they then stay readable.</summary>
    static readonly TimeSpan gracePeriod = TimeSpan.FromDays(3);

    public static void Add(Routes routes)
    {
        routes.On(Messages.NewMails, CountUnread);
        routes.OnChange<RoleMail>((session, _, _) => session.Send(Messages.NewMails, CountUnread(session)));
        routes.Share(Messages.Mailbox);
        // IsCheck means that the letter has been read.
        routes.On(Messages.MailRead, AnswerWithMailbox((session, id) => { if (Find(session, id) is { } letter) letter.IsCheck = true; }));
        routes.On(Messages.MailRemoval, AnswerWithMailbox(static (session, id) => Take(session, id)));
        routes.On(Messages.MailClaim, AnswerWithMailbox(Claim));
        routes.EverySecond(RemoveExpired);
    }

    /// <summary>Sends a letter. Sets its id, receiver, title and expiry date.</summary>
    public static void Send(Session session, string title, RoleMailValue letter)
    {
        (letter.Id, letter.RoleId, letter.MailTitle, letter.ExpireDate) = (session.NewId(), session.RoleId, title, ExpiryDate(session));
        AddFirst(session, letter);
    }

    /// <summary>Puts the letter first, because the list begins with the newest.</summary>
    static void AddFirst(Session session, RoleMailValue letter) => session.Get<RoleMail>().RoleMailValues.Insert(0, letter);

    /// <summary>Sends a letter with items. The role needn't be in the game.</summary>
    public static void Send(Session session, string title, string content, IEnumerable<(ItemTemplate Item, int Number, bool IsBound)> gifts) =>
        Send(session, title, new RoleMailValue
        {
            MailContent = content,
            RoleMailItemValue =
            {
                gifts.Select(static gift => new RoleMailItemValue
                    { ItemIndex = gift.Item.index.Value, ItemType = (int)gift.Item.itemType, ItemNum = gift.Number, IsBinding = gift.IsBound }),
            },
        });

    /// <summary>Gives items that can't be refused, such as loot. If they don't all fit into the bag, all of them come by mail.</summary>
    public static void GiveOrMail(this Session session, ItemTemplate item, int number = 1, bool isBound = false)
    {
        if (!session.TryGive(item, number, isBound))
            MailOverflow(session, item, number, isBound);
    }

    /// <summary>Adds items that didn't fit into the bag to the latest unread letter with such items, or to a new one if that is full.</summary>
    static void MailOverflow(Session session, ItemTemplate item, int number, bool isBound)
    {
        var letters = session.Get<RoleMail>().RoleMailValues;
        var letter = letters.FirstOrDefault(static letter => letter.MailTitle == MailTitle.BagWasFull && !letter.IsCheck);
        var entry = letter?.RoleMailItemValue.FirstOrDefault(entry =>
            entry.ItemIndex == item.index.Value && entry.ItemType == (int)item.itemType && entry.IsBinding == isBound);
        if (entry is not null)
        {
            entry.ItemNum += number;
            return;
        }
        if (letter is null || letter.RoleMailItemValue.Count >= MaxItemsPerLetter)
            AddFirst(session, letter = new RoleMailValue { Id = session.NewId(), RoleId = session.RoleId, MailTitle = MailTitle.BagWasFull });
        letter.ExpireDate = ExpiryDate(session);
        letter.RoleMailItemValue.Add(new RoleMailItemValue
            { ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNum = number, IsBinding = isBound });
    }

    /// <summary>After a long absence, keeps all letters long enough for the player to read them.</summary>
    public static void ExtendLifetimes(Session session, TimeSpan away)
    {
        if (away < gracePeriod)
            return;
        foreach (var letter in session.Get<RoleMail>().RoleMailValues)
            letter.ExpireDate = Math.Max(letter.ExpireDate, (session.Now + (long)gracePeriod.TotalMilliseconds) / 1000);
    }

    /// <summary>Gives the account the gems in the letters of a role that is being deleted, if they are the player's own belongings.</summary>
    public static void GiveGemsToAccount(Session role) =>
        role.Give(Money.Gems, role.Get<RoleMail>().RoleMailValues.Where(static letter => belongingsTitles.Contains(letter.MailTitle))
            .Sum(static letter => (long)letter.Gem));

    /// <summary>Makes sure that each request about a letter is answered with the mailbox. A changed mailbox is sent automatically.</summary>
    static Action<Session, Int64Data> AnswerWithMailbox(Action<Session, Int64Data> action) => (session, id) =>
    {
        var before = session.Get<RoleMail>().Clone();
        action(session, id);
        if (before.Equals(session.Get<RoleMail>()))
            session.Send(Messages.Mailbox, before);
    };

    /// <summary>Gives the player a letter's contents. A repeated request gives nothing more. Items that don't fit into the bag remain in a letter.</summary>
    static void Claim(Session session, Int64Data id)
    {
        if (Find(session, id) is { MailTitle: MailTitle.BagWasFull } overflow)
            ClaimWhatFits(session, overflow);
        else if (Take(session, id) is { } letter)
        {
            var isBagFull = false;
            GiveContents(session, letter, (item, number, isBound) =>
            {
                if (session.TryGive(item, number, isBound))
                    return;
                MailOverflow(session, item, number, isBound);
                isBagFull = true;
            });
            if (isBagFull)
                session.Say("背包已满");
        }
    }

    /// <summary>Gives as much as fits into the bag. After a long absence, a letter with loot can hold more than the bag.</summary>
    static void ClaimWhatFits(Session session, RoleMailValue letter)
    {
        var isBagFull = true;
        foreach (var gift in letter.RoleMailItemValue.ToList())
            if (session.Data.FindItem(gift.ItemIndex, gift.ItemType) is { } item
                && (int)Math.Min(session.SpaceFor(item, gift.IsBinding), gift.ItemNum) is > 0 and var number)
            {
                session.Give(item, number, gift.IsBinding);
                gift.ItemNum -= number;
                if (gift.ItemNum == 0)
                    letter.RoleMailItemValue.Remove(gift);
                isBagFull = false;
            }
        if (isBagFull)
            session.Say("背包已满");
        if (letter.RoleMailItemValue.Count == 0)
            session.Get<RoleMail>().RoleMailValues.Remove(letter);
    }

    static void GiveContents(Session session, RoleMailValue letter, Action<ItemTemplate, int, bool> give)
    {
        session.Give(Money.SoulStones, letter.SpriteStones);
        session.Give(Money.Gems, letter.Gem);
        session.Give(Money.Experience, letter.RoleExp);
        session.Give(Money.Souls, letter.Soul);
        foreach (var gift in letter.RoleMailItemValue)
            if (session.Data.FindItem(gift.ItemIndex, gift.ItemType) is { } item)
                give(item, gift.ItemNum, gift.IsBinding);
    }

    /// <summary>Removes expired letters. The player gets their own belongings from them, in a new letter if the bag is full. Gifts are lost.</summary>
    static void RemoveExpired(Session session)
    {
        if (Absences.IsReturning(session))
            return;
        var letters = session.Get<RoleMail>().RoleMailValues;
        foreach (var letter in letters.Where(letter => letter.ExpireDate * 1000 < session.Now).ToList())
        {
            letters.Remove(letter);
            if (belongingsTitles.Contains(letter.MailTitle))
                GiveContents(session, letter, session.GiveOrMail);
        }
    }

    static RoleMailValue? Take(Session session, Int64Data id)
    {
        if (Find(session, id) is not { } letter)
            return null;
        session.Get<RoleMail>().RoleMailValues.Remove(letter);
        return letter;
    }

    static RoleMailValue? Find(Session session, Int64Data id) => session.Get<RoleMail>().RoleMailValues.FirstOrDefault(letter => letter.Id == id.Value);

    /// <summary>Returns the time at which a new letter expires, in Unix seconds.</summary>
    static long ExpiryDate(Session session) => (session.Now + (long)lifetime.TotalMilliseconds) / 1000;

    static Int32Data CountUnread(Session session) => new() { Value = session.Get<RoleMail>().RoleMailValues.Count(static mail => !mail.IsCheck) };
}
