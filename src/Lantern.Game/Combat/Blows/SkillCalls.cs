namespace Lantern.Game.Combat;

static class SkillCalls
{
    extension(SkillTemplate skill)
    {
        /// <summary>Returns a random line for the skill's user to say. It isn't drawn from the random source of the fight.</summary>
        public string GetRandomDialog() => skill.GetRandomDialog(App.Current.Random);
    }
}
