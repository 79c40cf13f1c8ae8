using System.Numerics;
using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>The figures of all monsters but the largest, at their own size.</summary>
public sealed class MonsterFigures : Performance
{
    protected override Vector2 Room => new(3, 3);
    protected override int Columns => 6;

    protected override IEnumerable<CombatModuleTemplate> Looks =>
        Shipped.World.monsterTemplates.Where(monster => monster.combatModuleTemplate.size < 1.5f).Select(monster => monster.combatModuleTemplate);
}
