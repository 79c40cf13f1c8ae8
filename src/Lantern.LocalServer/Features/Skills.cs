namespace Lantern.LocalServer.Features;

static class Skills
{
    public static void Add(Routes routes) => routes.On(30004, session => session.Role.SkillData);
}
