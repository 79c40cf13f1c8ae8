namespace Lantern.Game.World;

/// <summary>Buttons on the stage at a place with treasure. They show the progress of the next box, and the numbers of own and other players' boxes.</summary>
public sealed class BoxButtons : Component
{
    /// <summary>With more boxes than this at a place, the player gets no new ones there, so no progress is shown.</summary>
    const int AlmostFull = 9;

    Label txBoxProgress = null!;
    Label txOwnBoxCounter = null!;
    StackLayout ownBadge = null!;
    Label txOtherBoxCounter = null!;
    StackLayout buttons = null!;

    protected override void Wake()
    {
        MapBoxManager.GetInstance().boxesHere.BindAlways(this, _ => Show());
        GameUtil.GetInstance().currentMap.BindAlways(this, _ => Show());
        SpawnUtil.GetInstance().turnSize.BindAlways(this, _ => Show());
    }

    /// <summary>Updates the buttons. They are only visible during the idle battle at places with treasure.</summary>
    void Show()
    {
        var boxes = MapBoxManager.GetInstance().boxesHere.Value;
        buttons.Node.Active = GameUtil.GetInstance().currentMap.Value is { mapPvpType: not MapPVPType.Normal } && SpawnUtil.GetInstance().turnSize.Value > 0;
        txBoxProgress.Text = boxes is null or { MineBoxNumber: > AlmostFull } ? "--" : $"{(boxes.MaxProgress < 1 ? 0 : 100L * boxes.Progress / boxes.MaxProgress)}%";
        txOwnBoxCounter.Text = $"x{boxes?.MineBoxNumber}";
        ownBadge.Node.Active = boxes?.MineBoxNumber > 0;
        txOtherBoxCounter.Text = boxes is null ? "--" : $"x{boxes.OtherBoxNumber}";
    }

    protected override Node Build()
    {
        var ownButton = StageButton("locked-chest", Theme.Gold, txBoxProgress = Text(), Open<MapTreasureDialog>);
        ownButton.Node.Add(ownBadge = Badge(txOwnBoxCounter = Text("", 22)));
        return Row(buttons = Row(ownButton, StageButton("robber", Theme.Cinnabar, txOtherBoxCounter = Text(), Open<OtherMapTreasureDialog>)).Spacing(0));
    }
}
