namespace Lantern.LocalServer.Features;

static class Mails
{
    public static void Add(Routes routes) =>
        routes.On(40002, session => new Int32Data { Value = session.Get<RoleMail>().RoleMailValues.Count(static mail => !mail.IsCheck) });
}
