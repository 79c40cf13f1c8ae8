namespace Lantern.Game.World;

/// <summary>
/// Who has which edge of the stage, so that its middle is left to the fighters. Above hangs on the left against whom it goes, on the
/// right stands where and for how long; what lies on the hero makes room below that. The left edge is for who else has a part in the
/// fight. Below stands on the left what one can do, on the right what is gained. What goes on elsewhere isn't the stage's affair: it has
/// rows of its own above the chat.
/// </summary>
public sealed class StageEdge : Singleton<StageEdge>
{
    public const float HeadHeight = 104;

    const float HeadWidth = 700, SideWidth = 236, SideTop = 246;

    /// <summary>How many hang above just now.</summary>
    public readonly Watched<int> heads = new(0);

    /// <summary>Against whom it goes. Where the stage has a window's whole height, there is room in the middle.</summary>
    public static T Above<T>(T block) where T : Component
    {
        block.Width(HeadWidth).Node.AddComponent<Head>();
        UiRoot.GetInstance().stageWidth.BindAlways(block, _ =>
        {
            var isBeside = UiRoot.GetInstance().IsStageBeside;
            block.Pin(isBeside ? 0.5f : 0, 1, isBeside ? 0 : Theme.SmallGap, -Theme.SmallGap);
        });
        return block;
    }

    /// <summary>Who else fights, and how they do.</summary>
    public static T Beside<T>(T block) where T : Component => block.Width(SideWidth).Pin(0, 1, Theme.SmallGap, -SideTop);

    sealed class Head : Component
    {
        protected override void OnEnable() => GetInstance().heads.Value++;

        protected override void OnDisable() => GetInstance().heads.Value--;
    }
}
