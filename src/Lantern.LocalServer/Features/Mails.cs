/*
 * Keeps items that didn't fit into the bag as letters in the role's RoleMail, and tells the client
 * how many letters are unopened. Keep changes the stored letters, and the change handler
 * registered in Add then sends the new count, so Keep sends nothing itself.
 */
namespace Lantern.LocalServer.Features;

static class Mails
{
    /// <summary>The client has a title for it in each language: 背包已满.</summary>
    const string BagWasFull = "[5]";
    const int MostItems = 10;

    static readonly TimeSpan life = TimeSpan.FromDays(30);

    public static void Add(Routes routes)
    {
        routes.On(Messages.NewMails, New);
        routes.OnChange<RoleMail>((session, _, _) => session.Send(Messages.NewMails, New(session)));
    }

    /// <summary>Keeps what found no room in the bag, in one letter until the player has opened it.</summary>
    public static void Keep(Session session, ItemTemplate item, int number, bool isBound)
    {
        var letters = session.Get<RoleMail>().RoleMailValues;
        // Only the newest unopened letter of this kind is considered; opened ones are never added
        // to.
        var letter = letters.LastOrDefault(static letter => letter.MailTitle == BagWasFull && !letter.IsCheck);
        var entry = letter?.RoleMailItemValue.FirstOrDefault(entry =>
            entry.ItemIndex == item.index.Value && entry.ItemType == (int)item.itemType && entry.IsBinding == isBound);
        if (entry is not null)
        {
            // Merging needs no new entry, so it also works when the letter already has ten.
            entry.ItemNum += number;
            return;
        }
        if (letter is null || letter.RoleMailItemValue.Count >= MostItems)
            letters.Add(letter = new RoleMailValue { Id = session.NewId(), RoleId = session.RoleId, MailTitle = BagWasFull });
        // Now is in milliseconds, ExpireDate in seconds. Each new entry restarts the 30 days for
        // the whole letter.
        letter.ExpireDate = (session.Now + (long)life.TotalMilliseconds) / 1000;
        letter.RoleMailItemValue.Add(new RoleMailItemValue
            { ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNum = number, IsBinding = isBound });
    }

    static Int32Data New(Session session) => new() { Value = session.Get<RoleMail>().RoleMailValues.Count(static mail => !mail.IsCheck) };
}
