/*
 * Answers a skill request with the skill data of the session's role.
 */
namespace Lantern.LocalServer.Features;

static class Skills
{
    public static void Add(Routes routes) => routes.On(Messages.RoleSkills, session => session.Role.SkillData);
}
