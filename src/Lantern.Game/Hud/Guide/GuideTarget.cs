namespace Lantern.Game.Hud;

/// <summary>Finds the control that the guide highlights.</summary>
static class GuideTarget
{
    /// <summary>Close button of the top view. Null if there is none, or if that view is a question.</summary>
    public static Node? CloseButton => PanelManager.GetInstance().FindTop() is { IsQuestion: false, CloseButton: { } close } ? close.Node : null;

    /// <summary>
    /// Returns the control closest to the goal that can be tapped now, or after the answer to a request. If there is none, returns the close button of the
    /// top view, unless that view is a question.
    /// </summary>
    public static Node? Find(int goal)
    {
        var marks = GuideMark.All.Select(mark => (mark.Node, Step: mark.StepTowards(goal))).Where(static mark => mark.Step >= 0)
            .OrderByDescending(static mark => mark.Step);
        foreach (var (node, _) in marks)
            if (CanBeTapped(node))
                return node;
        return CloseButton is { } back && CanBeTapped(back) ? back : null;
    }

    static bool CanBeTapped(Node node)
    {
        if (CanvasArea.Of(node) is not { } area)
            return false;
        var front = GuideHint.FindFrontNode(area.Middle);
        if (node.GetComponentInParent<Canvas>() is null)
            return front is null;
        for (; front is not null; front = front.Parent)
            if (front == node)
                return node.GetComponentInChildren<Button>() is null or { Interactable: true } or { IsWaitingForAnswer: true };
        return false;
    }
}
