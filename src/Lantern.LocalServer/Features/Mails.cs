namespace Lantern.LocalServer.Features;

static class Mails
{
    public static void Add(Routes routes) =>
        routes.On(Messages.NewMails, session => new Int32Data { Value = session.Get<RoleMail>().RoleMailValues.Count(static mail => !mail.IsCheck) });
}
