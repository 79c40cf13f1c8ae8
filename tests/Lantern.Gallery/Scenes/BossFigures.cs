using System.Numerics;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>The figures of all bosses, at their own size.</summary>
public sealed class BossFigures : Performance
{
    protected override string Place => "灵林";
    protected override Vector2 Room => new(8.4f, 6.2f);
    protected override int Columns => 2;

    protected override IEnumerable<CombatModuleTemplate> Looks =>
        Bosses.Select(static boss => boss.combatModuleTemplate).DistinctBy(static look => look.icon);

    static IEnumerable<FighterTemplate> Bosses =>
        [.. Shipped.World.worldBossTemplates, .. Shipped.World.guildHunterBossTemplates, .. Shipped.World.GuildShareBossTemplates];
}
