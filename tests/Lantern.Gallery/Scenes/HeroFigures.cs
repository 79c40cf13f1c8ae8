using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>The figures of all jobs and of their skins.</summary>
public sealed class HeroFigures : Performance
{
    protected override IEnumerable<CombatModuleTemplate> Looks =>
    [
        .. Shipped.World.jobTemplates.Select(job => job.combatModuleTemplate),
        .. Shipped.World.jobTemplates.SelectMany(job => job.skins).Select(skin => skin.combatModuleTemplate),
    ];
}
