namespace Lantern.Game.Combat;

static class SkillCalls
{
    extension(SkillTemplate skill)
    {
        /// <summary>What its user cries out, by the chance of the running game.</summary>
        public string GetRandomDialog() => skill.GetRandomDialog(App.Current.Random);
    }
}
