using Lantern.Engine.Animation;
using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.World;

/// <summary>The result of a fight, as a band across the stage: gold with laurels, or dark red with a broken sword.</summary>
public sealed class ResultBand : Component
{
    const float Height = 230;

    /// <summary>Delay of the band after a victory, so that the death of the last opponent can be seen first.</summary>
    const float SecondsForDeath = 1.5f;

    static readonly Color gold = Color.FromHex("#6B4A22"), red = Color.FromHex("#4A1A1A");

    Label txResult = null!;
    Label txSubtitle = null!;
    readonly Image[] icons = new Image[2];

    /// <param name="result">The translated word for the result.</param>
    /// <param name="showsDeathFirst">Whether the band appears a moment later, after the death of the last opponent.</param>
    public void Show(bool isWon, string result, string subtitle = "", bool showsDeathFirst = false)
    {
        txResult.Text = result;
        (txSubtitle.Text, txSubtitle.Node.Active) = (subtitle, subtitle != "");
        this.Background(new PanelStyle
        {
            Fill = (isWon ? gold : red).WithAlpha(0.9f), FillBottom = Theme.Night.WithAlpha(0.9f),
            Border = isWon ? Theme.Gold : Theme.Cinnabar, BorderWidth = 3, Radius = Theme.Radius,
        });
        foreach (var icon in icons)
        {
            icon.Sprite = Icons.Get(isWon ? "laurel-crown" : "shattered-sword");
            icon.Color = isWon ? Theme.Gold : Theme.Cinnabar;
        }
        Node.Scale = new(1, 0);
        if (showsDeathFirst)
            Later(SecondsForDeath, () => Unfold(isWon), this);
        else
            Unfold(isWon);
    }

    /// <summary>Adds the gains of the fight below the band.</summary>
    public ResultBand WithGains()
    {
        var gains = Node.Create<GainsRow>().Pin(0.5f, 0, 0, -12);
        (gains.Node.Rect!.Pivot, gains.Node.Rect.IgnoresLayout) = (new(0.5f, 1), true);
        gains.Node.SetParent(Node);
        return this;
    }

    /// <summary>Puts the band across the stage, higher than most of the fighters.</summary>
    public ResultBand PinToStage()
    {
        Node.Rect!.IgnoresLayout = true;
        (Node.Rect.AnchorMin, Node.Rect.AnchorMax, Node.Rect.SizeDelta) = (new(0, 0.55f), new(1, 0.55f), new(-2 * Theme.Margin, Height));
        return this;
    }

    void Unfold(bool isWon)
    {
        if (!Node.ActiveInHierarchy)
            return;
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find(isWon ? "level-up" : "refuse"));
        this.Tween(0.22f, t => Node.Scale = new(1, t));
    }

    protected override Node Build()
    {
        for (var i = 0; i < 2; i++)
            icons[i] = Icon("laurel-crown", 140);
        txResult = Text("", 96).Bold().Centered().OneLine(40).Outlined(6);
        txSubtitle = Text("", 30).Centered().OneLine();
        return Column(Row(icons[0], txResult, icons[1]).Spacing(Theme.LargeGap).Aligned(Align.Center, Align.Center), txSubtitle).Spacing(0)
            .Aligned(Align.Center, Align.Stretch).Padding(Theme.Margin).Height(Height);
    }
}
