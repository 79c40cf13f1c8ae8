namespace Lantern.Game.Combat;

static class SkillDialogs
{
    extension(SkillTemplate skill)
    {
        /// <summary>Returns a random text for the skill's user to say. It doesn't use the random source of the fight.</summary>
        public string GetRandomDialog() => skill.GetRandomDialog(App.Current.Random);
    }
}
