using Lantern.Engine.Animation;
using Lantern.Engine.Timing;
using Lantern.Game.Look.Scenery;
using Lantern.Game.Role;

namespace Lantern.Game.Account;

/// <summary>
/// The picture of the title screen: the game's name on a large lantern, and some of the heroes that a player can create. These fade in one after the other.
/// </summary>
sealed class TitlePicture : Component
{
    const int MaxHeroes = 4;
    const float HeroSize = 310, SecondsBetweenHeroes = 0.08f;

    static readonly Color shadow = Color.FromHex("#3A120C");

    Rect heroes = null!;

    /// <summary>Adds the heroes only after the title has been shown. They need the game's data, and loading that would delay the title.</summary>
    protected override void Start() => StartRoutine(AddHeroes());

    IEnumerator<Wait> AddHeroes()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.Frame;
        var jobs = ScriptObjectManager.GetInstance().dataTemplate.jobTemplates.Where(static job => job.isOpenCreate).Take(MaxHeroes).ToList();
        for (var i = 0; i < jobs.Count; i++)
        {
            var hero = heroes.Node.Add<HeroFigure>().OnGround((i + 0.5f) / jobs.Count, HeroSize);
            hero.Reflection = 0.5f;
            hero.SetData(jobs[i].index.Value, 0);
            hero.Tween(0.5f, t => hero.Node.Pose = Pose.Rest with { Tint = Color.White.WithAlpha(t) });
            yield return Wait.Seconds(SecondsBetweenHeroes);
        }
    }

    protected override Node Build() => Layer(
        Landscape.Of(Color.FromHex("#E8963C"), Color.FromHex("#8A4F32"), "old-pine", "far-pagoda", "", "", "old-pine"),
        Layer(
            Icon("logo", 560, shadow).Pin(0.5f, 0.5f, 0, 70),
            Icon("logo-latin", 350, shadow).Pin(0.5f, 0.5f, 0, -100),
            Icon("seal", 84, Theme.Cinnabar).Pin(0.5f, 0.5f, 292, -52)).Size(0, 0).At(0.5f, Landscape.LanternHeight),
        heroes = Layer().Stretch()).Stretch();
}
