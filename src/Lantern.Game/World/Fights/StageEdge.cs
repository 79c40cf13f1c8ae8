namespace Lantern.Game.World;

/// <summary>
/// Divides the edges of the stage between the views of a fight, so that its middle is free for the fighters. Top left: the opponent,
/// with the buffs of the player's hero below. Top right: place and time. Left: the other participants. Bottom left: buttons. Bottom
/// right: gains. News from elsewhere isn't shown on the stage but above the chat.
/// </summary>
public sealed class StageEdge : Singleton<StageEdge>
{
    public const float TopHeight = 104;

    const float TopWidth = 656, SideWidth = 236, SideTop = 246;

    /// <summary>Number of visible blocks on the upper edge.</summary>
    public readonly Watched<int> topBlockCount = new(0);

    /// <summary>Puts a block about the opponent on the upper edge: on the left, or in the middle if the stage is as high as the window.</summary>
    public static T PutAtTop<T>(T block) where T : Component
    {
        block.Width(TopWidth).Node.AddComponent<TopBlock>();
        UiRoot.GetInstance().stageWidthShare.BindAlways(block, _ =>
        {
            var isBeside = UiRoot.GetInstance().HasColumn;
            block.Pin(isBeside ? 0.5f : 0, 1, isBeside ? 0 : Theme.Margin, -Theme.SmallGap);
        });
        return block;
    }

    /// <summary>Puts a block about the other participants on the left edge.</summary>
    public static T PutAtLeft<T>(T block) where T : Component => block.Width(SideWidth).Pin(0, 1, Theme.Margin, -SideTop);

    sealed class TopBlock : Component
    {
        protected override void OnEnable() => GetInstance().topBlockCount.Value++;

        protected override void OnDisable() => GetInstance().topBlockCount.Value--;
    }
}
