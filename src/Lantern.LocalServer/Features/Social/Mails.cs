namespace Lantern.LocalServer.Features;

static class Mails
{
    const int MostItems = 10;

    /// <summary>Bids given back, things won, proceeds, things nobody wanted, and what found no room: all this belongs to the player already.</summary>
    static readonly string[] belongings = [MailTitle.Outbid, MailTitle.Won, MailTitle.Proceeds, MailTitle.Unsold, MailTitle.BagWasFull];

    static readonly TimeSpan life = TimeSpan.FromDays(30);

    /// <summary>So long whoever comes back after a longer absence can still read them all.</summary>
    static readonly TimeSpan grace = TimeSpan.FromDays(3);

    public static void Add(Routes routes)
    {
        routes.On(Messages.NewMails, New);
        routes.OnChange<RoleMail>((session, _, _) => session.Send(Messages.NewMails, New(session)));
        routes.Share(Messages.Mailbox);
        routes.On(Messages.MailRead, Answer((session, id) => { if (Find(session, id) is { } letter) letter.IsCheck = true; }));
        routes.On(Messages.MailRemoval, Answer(static (session, id) => Take(session, id)));
        routes.On(Messages.MailClaim, Answer(Claim));
        routes.EverySecond(RemoveExpired);
    }

    /// <summary>One letter more, which the player has to open.</summary>
    public static void Send(Session session, string title, RoleMailValue letter)
    {
        (letter.Id, letter.RoleId, letter.MailTitle, letter.ExpireDate) = (session.NewId(), session.RoleId, title, EndOfLife(session));
        Put(session, letter);
    }

    /// <summary>The newest lies on top.</summary>
    static void Put(Session session, RoleMailValue letter) => session.Get<RoleMail>().RoleMailValues.Insert(0, letter);

    /// <summary>A letter with presents, for who may be anywhere.</summary>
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

    /// <summary>For what was earned in a fight and can't be refused: what finds no room comes by mail.</summary>
    public static void GiveOrMail(this Session session, ItemTemplate item, int number = 1, bool isBound = false)
    {
        if (!session.TryGive(item, number, isBound))
            Keep(session, item, number, isBound);
    }

    /// <summary>Keeps what found no room in the bag, in one letter until the player has opened it.</summary>
    static void Keep(Session session, ItemTemplate item, int number, bool isBound)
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
        if (letter is null || letter.RoleMailItemValue.Count >= MostItems)
            Put(session, letter = new RoleMailValue { Id = session.NewId(), RoleId = session.RoleId, MailTitle = MailTitle.BagWasFull });
        letter.ExpireDate = EndOfLife(session);
        letter.RoleMailItemValue.Add(new RoleMailItemValue
            { ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNum = number, IsBinding = isBound });
    }

    /// <summary>He could read none of them meanwhile.</summary>
    public static void Return(Session session, TimeSpan away)
    {
        if (away < grace)
            return;
        foreach (var letter in session.Get<RoleMail>().RoleMailValues)
            letter.ExpireDate = Math.Max(letter.ExpireDate, (session.Now + (long)grace.TotalMilliseconds) / 1000);
    }

    /// <summary>A role that leaves the world leaves the gems that were given back to it to the account.</summary>
    public static void Close(Session role) =>
        role.Give(Money.Gems, role.Get<RoleMail>().RoleMailValues.Where(static letter => belongings.Contains(letter.MailTitle))
            .Sum(static letter => (long)letter.Gem));

    /// <summary>Whatever is asked of a letter, the answer is all of them, once: also where nothing has changed.</summary>
    static Action<Session, Int64Data> Answer(Action<Session, Int64Data> act) => (session, id) =>
    {
        var before = session.Get<RoleMail>().Clone();
        act(session, id);
        if (before.Equals(session.Get<RoleMail>()))
            session.Send(Messages.Mailbox, before);
    };

    /// <summary>An impatient player asks twice. What finds no room waits in a letter of its own, and there it stays until there is.</summary>
    static void Claim(Session session, Int64Data id)
    {
        if (Find(session, id) is { MailTitle: MailTitle.BagWasFull } full)
            Empty(session, full);
        else if (Take(session, id) is { } letter)
            Open(session, letter, session.GiveOrMail);
    }

    /// <summary>As far as there is room: a long night brings more than any bag holds.</summary>
    static void Empty(Session session, RoleMailValue letter)
    {
        var isFull = true;
        foreach (var gift in letter.RoleMailItemValue.ToList())
            if (session.Data.FindItem(gift.ItemIndex, gift.ItemType) is { } item
                && (int)Math.Min(session.RoomFor(item, gift.IsBinding), gift.ItemNum) is > 0 and var number)
            {
                session.Give(item, number, gift.IsBinding);
                gift.ItemNum -= number;
                if (gift.ItemNum == 0)
                    letter.RoleMailItemValue.Remove(gift);
                isFull = false;
            }
        if (isFull)
            session.Say("背包已满");
        if (letter.RoleMailItemValue.Count == 0)
            session.Get<RoleMail>().RoleMailValues.Remove(letter);
    }

    static void Open(Session session, RoleMailValue letter, Action<ItemTemplate, int, bool> give)
    {
        session.Give(Money.SoulStones, letter.SpriteStones);
        session.Give(Money.Gems, letter.Gem);
        session.Give(Money.Experience, letter.RoleExp);
        session.Give(Money.Souls, letter.Soul);
        foreach (var gift in letter.RoleMailItemValue)
            if (session.Data.FindItem(gift.ItemIndex, gift.ItemType) is { } item)
                give(item, gift.ItemNum, gift.IsBinding);
    }

    /// <summary>What the player owns is claimed for him, and goes on waiting where there is no room. Presents are gone.</summary>
    static void RemoveExpired(Session session)
    {
        if (Absences.IsReturning(session))
            return;
        var letters = session.Get<RoleMail>().RoleMailValues;
        foreach (var letter in letters.Where(letter => letter.ExpireDate * 1000 < session.Now).ToList())
        {
            letters.Remove(letter);
            if (belongings.Contains(letter.MailTitle))
                Open(session, letter, session.GiveOrMail);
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

    static long EndOfLife(Session session) => (session.Now + (long)life.TotalMilliseconds) / 1000;

    static Int32Data New(Session session) => new() { Value = session.Get<RoleMail>().RoleMailValues.Count(static mail => !mail.IsCheck) };
}
