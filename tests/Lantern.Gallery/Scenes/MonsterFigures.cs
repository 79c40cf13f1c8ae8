using System.Numerics;
using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>The figures of all monsters but the largest, in their relative sizes.</summary>
public sealed class MonsterFigures : FigureScene
{
    protected override Vector2 Spacing => new(3, 3);
    protected override int Columns => 6;

    protected override IEnumerable<CombatModuleTemplate> Templates =>
        Shipped.Data.monsterTemplates.Where(monster => monster.combatModuleTemplate.size < 1.5f).Select(monster => monster.combatModuleTemplate);
}
