/*
 * Gathers the figures of three kinds of bosses from the shipped data and hands them to the base
 * scene, with a stage and a grid of two columns.
 */
using System.Numerics;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Views;

namespace Lantern.Gallery.Scenes;

/// <summary>The figures of the world and guild bosses, in their relative sizes.</summary>
public sealed class BossFigures : FigureScene
{
    protected override string StageName => "灵林";
    protected override Vector2 Spacing => new(8.4f, 6.2f);
    protected override int Columns => 2;

    /// <summary>
    /// Bosses with the same icon count as one figure, and the first in the order of Bosses is kept.
    /// </summary>
    protected override IEnumerable<CombatModuleTemplate> Templates =>
        Bosses.Select(static boss => boss.combatModuleTemplate).DistinctBy(static template => template.icon);

    static IEnumerable<FighterTemplate> Bosses =>
        [.. Shipped.Data.worldBossTemplates, .. Shipped.Data.guildHunterBossTemplates, .. Shipped.Data.GuildShareBossTemplates];
}
