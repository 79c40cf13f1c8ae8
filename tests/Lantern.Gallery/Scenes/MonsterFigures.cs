using Lantern.Game.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>Every kind of monster at its own size.</summary>
public sealed class MonsterFigures : Performance
{
    protected override IEnumerable<CombatModuleTemplate> Looks => Shipped.World.monsterTemplates.Select(monster => monster.combatModuleTemplate);
}
