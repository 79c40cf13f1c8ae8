using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>The figures of all jobs and of their skins.</summary>
public sealed class HeroFigures : FigureScene
{
    protected override IEnumerable<CombatModuleTemplate> Templates =>
    [
        .. Shipped.Data.jobTemplates.Select(job => job.combatModuleTemplate),
        .. Shipped.Data.jobTemplates.SelectMany(job => job.skins).Select(skin => skin.combatModuleTemplate),
    ];
}
