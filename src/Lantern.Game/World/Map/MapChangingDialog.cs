namespace Lantern.Game.World;

/// <summary>A small notice over the stage during a journey: the number of places still ahead.</summary>
public sealed class MapChangingDialog : StageDialog<MapChangingDialog>
{
    Label txProgress = null!;

    public void Show(int placesLeft) => Show(() => txProgress.Text = $"{Word("移动中...")}{Space}({placesLeft})");

    protected override Node Build() => Layer(
        Row(Icon("boots", 36, Theme.Gold), txProgress = Text("", 30).Bold().OneLine())
            .Padding(new Insets(Theme.Margin, 12)).Background(Theme.Glass).Pin(0.5f, 0, 0, 108)).Stretch();
}
