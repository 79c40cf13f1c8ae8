using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Combat.Show;

public sealed partial class CombatShow
{
    /// <summary>Radius of the ring at the end of a line, in world units.</summary>
    const float MarkRadius = 0.34f;

    static readonly EffectTemplate destinationMark = new() { shape = EffectShape.Aim }, targetMark = new() { shape = EffectShape.Aim, color = Theme.Gold };

    readonly List<LineView> lines = [];
    int shownLineCount;

    /// <summary>Draws lines on the ground from the heroes of the party to their targets, or to the points where the player has sent them.</summary>
    void ShowLines()
    {
        shownLineCount = 0;
        foreach (var (module, hero) in shownFighters)
        {
            if (module.GetCombat().GetTag() != CombatTag.PlayerHero || module.GetCombat().IsDead())
                continue;
            if (module.GetAiModule().ForceMovePosition is { } point)
            {
                if (module.GetAiModule().IsMovedByPlayer)
                    ShowLine(hero.Figure.Position, point, destinationMark, 0.5f);
            }
            else if (module.GetCurrentTarget() is { } target && shownFighters.TryGetValue(target.GetCombatModule(), out var enemy))
                ShowLine(hero.Figure.Position, enemy.Figure.Position, targetMark, 0.4f);
        }
        for (var i = shownLineCount; i < lines.Count; i++)
            lines[i].SetPoints();
    }

    void ShowLine(Vector2 from, Vector2 to, EffectTemplate mark, float opacity)
    {
        stage.ShowLasting(mark, to, MarkRadius, 1, shownLineCount);
        if (shownLineCount == lines.Count)
            lines.Add(AddLine());
        var line = lines[shownLineCount++];
        (line.StartColor, line.EndColor) = (mark.color.WithAlpha(0), mark.color.WithAlpha(opacity));
        line.SetPoints(from, Vector2.Lerp(from, to, 0.5f) - new Vector2(0, 0.2f), to);
    }

    LineView AddLine()
    {
        var line = Node.Add<LineView>();
        // In front of the scenery (int.MinValue), but behind all figures (0).
        (line.StartWidth, line.EndWidth, line.Order, line.IsLocal) = (0.03f, 0.08f, int.MinValue + 1, true);
        return line;
    }
}
