using System.Numerics;
using Lantern.Game.Items;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Finds the position of the guide's note: close to the highlighted control, where the note covers no other controls if possible.</summary>
readonly struct NotePosition(Node target, CanvasArea highlight, Vector2 noteSize)
{
    /// <summary>Lengths in canvas units.</summary>
    const float MinDistance = 36, Step = 60, Margin = Theme.Margin;

    /// <summary>X coordinate at which the column with the screens begins when it is beside the stage.</summary>
    static float ColumnStart => Screen.X / 2 - UiRoot.ColumnWidth;

    static Vector2 Screen => UiRoot.GetInstance().Canvas.Node.Rect!.Size;

    public Vector2 Find()
    {
        var window = target.GetComponentInParent<WindowRoot>() is { } frame ? CanvasArea.Of(frame.Frame.Node) : null;
        // If the window fills the screen, there is no space outside it. The note then avoids the card around the control, which may contain more information.
        var card = target.Parent?.GetComponentInParent<Panel>() is { } panel ? CanvasArea.Of(panel.Node) : null;
        return FindNear(window ?? card) ?? FindNear(card) ?? FindOnStage() ?? FindNear(null) ?? FindNear(null, mayCover: true) ?? default;
    }

    /// <summary>
    /// Finds the nearest position above or below the control, and above or below <paramref name="avoided"/>, if given. If the stage is beside the column,
    /// the note stays on the control's side. It covers other controls only if <paramref name="mayCover"/> is set.
    /// </summary>
    Vector2? FindNear(CanvasArea? avoided, bool mayCover = false)
    {
        var maxPosition = (Screen - noteSize) / 2 - new Vector2(Margin);
        var (left, right) = (-maxPosition.X, maxPosition.X);
        if (UiRoot.GetInstance().HasColumn)
            (left, right) = highlight.Middle.X > ColumnStart ? (ColumnStart + noteSize.X / 2 + Margin, right) : (left, ColumnStart - noteSize.X / 2 - Margin);
        var x = Math.Clamp(highlight.Middle.X, left, right);
        for (var distance = MinDistance + noteSize.Y / 2; distance < 2 * maxPosition.Y; distance += Step)
            foreach (var y in (ReadOnlySpan<float>)[highlight.Max.Y + distance, highlight.Min.Y - distance])
                if (Math.Abs(y) < maxPosition.Y && (avoided is not { } area || y - noteSize.Y / 2 > area.Max.Y || y + noteSize.Y / 2 < area.Min.Y)
                    && (mayCover || CoversNoControl(new(x, y))))
                    return new(x, y);
        return null;
    }

    /// <summary>
    /// Finds a position on the stage beside the column, for a column that is full of controls. If the name of the place is in the way, the note is below it.
    /// </summary>
    Vector2? FindOnStage()
    {
        if (!UiRoot.GetInstance().HasColumn || highlight.Min.X < ColumnStart)
            return null;
        var maxY = (Screen.Y - noteSize.Y) / 2 - Margin;
        var position = new Vector2(ColumnStart - noteSize.X / 2 - Margin, Math.Clamp(highlight.Middle.Y, -maxY, maxY));
        while (CoversPlace(NoteAt(position)))
            position.Y -= Step;
        return CoversNoControl(position) ? position : null;
    }

    CanvasArea NoteAt(Vector2 position) => new(position - noteSize / 2, position + noteSize / 2);

    bool CoversNoControl(Vector2 position)
    {
        for (var column = -6; column <= 6; column++)
            for (var row = -1; row <= 1; row++)
                if (GuideHint.FindFrontNode(position + new Vector2(column / 6f, row) * noteSize / 2) is { } front && ReactsToTap(front))
                    return false;
        var note = NoteAt(position);
        return !CoversPlace(note) && MapManager.GetInstance().currentBaseMapModule?.Template.npcInfos.Exists(npc => CoversNpc(npc, note)) != true;
    }

    /// <summary>Returns whether a tap on this node does something. Empty slots in the bag are buttons, but do nothing.</summary>
    static bool ReactsToTap(Node front) => front.GetComponentInParent<Control>() is not null and not ScrollView and not MapSurface
        && front.GetComponentInParent<UiInventoryItem>() is not { IsEmpty: true };

    /// <summary>Returns whether the note would cover the name of the place on the stage, or the facts below it.</summary>
    static bool CoversPlace(CanvasArea note) => View<StageFrame>().Place is { ActiveInHierarchy: true } place && CoversOnStage(CanvasArea.Of(place), note);

    /// <summary>Returns whether the note would cover an NPC in a village, who can be tapped as well.</summary>
    static bool CoversNpc(NpcInfo npc, CanvasArea note) =>
        CoversOnStage(CanvasArea.OfWorld(npc.position - new Vector2(1.2f, 0), npc.position + new Vector2(1.2f, 2.4f)), note);

    /// <summary>Returns whether the note would cover an area of the stage. Areas behind an open view are ignored.</summary>
    static bool CoversOnStage(CanvasArea? area, CanvasArea note) =>
        area is { } covered && covered.Overlaps(note) && GuideHint.FindFrontNode(covered.Middle) is null;
}
