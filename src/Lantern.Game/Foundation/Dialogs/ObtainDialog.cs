using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>
/// Tells the player what was gained, where it lies over nothing: on the edge of the stage, or, when the button of a screen that hides
/// the stage has brought it, over that screen's title.
/// </summary>
public sealed class ObtainDialog : SceneSingleton<ObtainDialog>
{
    /// <summary>Longer after a tap, a gain comes from the fight. The server may be far away, and things are counted together for a moment.</summary>
    const double AnswerTime = 1.2;

    /// <summary>When the fight last told the server of what it has won.</summary>
    double reportedAt = double.NegativeInfinity;

    /// <summary>When something that the player has set going last asked the server.</summary>
    double continuedAt = double.NegativeInfinity;

    GainStrip overTitle = null!;
    GainStrip onStage = null!;

    /// <summary>Something else on the screen tells of the gains.</summary>
    public bool IsQuiet { get; set; }

    /// <summary>Told of each gain in a fight, with its kind and number.</summary>
    public event Action<ObtainType, long>? GainedInFight;

    protected override Node Home => UiRoot.GetInstance().Notices;

    /// <summary>What is gained now comes by itself: the player has asked for nothing on an open screen.</summary>
    public bool IsFromFight => UiRoot.GetInstance().HasStage && !IsQuiet
        && (App.Clock.RealSeconds - AskedAt > AnswerTime || reportedAt >= AskedAt || PanelManager.GetInstance().FindTop() is null);

    double AskedAt => Math.Max(App.Pointer.ClickedAt, continuedAt);

    GainStrip StripFor(bool isFromFight) =>
        isFromFight || UiRoot.GetInstance().IsStageBeside && PanelManager.GetInstance().FindTop()?.Home != UiRoot.GetInstance().Screens ? onStage : overTitle;

    /// <summary>The fight's gains come next.</summary>
    public void ExpectFromFight() => reportedAt = App.Clock.RealSeconds;

    /// <summary>The gains of something that the player has set going come next.</summary>
    public void ExpectFromPlayer() => continuedAt = App.Clock.RealSeconds;

    /// <summary>Some things have a colour of their own, which their sign keeps.</summary>
    /// <param name="isFromFight">Known of what has come before, and was counted until now.</param>
    public void Create(string? textString, Sprite? sprite, ObtainType obtainType, Color ownColor = default, bool? isFromFight = null)
    {
        // A new level stands in no account of gains.
        if (IsQuiet && (sprite is not null || obtainType != ObtainType.None) || string.IsNullOrEmpty(textString))
            return;
        var color = ownColor.A > 0 ? ownColor : Theme.Paper;
        if (sprite is null && TextIcons.Of(obtainType) is { Icon: not "" } money)
            (sprite, color) = (Icons.Get(money.Icon), money.Color);
        StripFor(isFromFight ?? IsFromFight).Add(new(Word(textString), sprite, color));
    }

    /// <summary>What comes while the last of its kind can still be read is added to that.</summary>
    public void Create(ObtainType obtainType, long change)
    {
        if (IsQuiet || change == 0)
            return;
        if (change > 0 && IsFromFight)
            GainedInFight?.Invoke(obtainType, change);
        var (icon, color, _) = TextIcons.Of(obtainType);
        StripFor(IsFromFight).Add(new("", Icons.Get(icon), color, change));
    }

    protected override void Init() =>
        // Beside the round sign in the corner.
        (onStage = NewStrip(Align.End, Align.End))
            .Stretch(new Insets(Theme.Margin, 0, Theme.TouchSize + Theme.Margin, Theme.Margin)).Node.SetParent(UiRoot.GetInstance().Stage);

    /// <summary>However long the names are, a strip stays inside its part of the window. Its first line covers all of the title, not half.</summary>
    protected override Node Build()
    {
        (overTitle = NewStrip(Align.Start, Align.Center)).Ground = new() { Fill = Theme.Night, Radius = 999 };
        return overTitle.Stretch(new Insets(Theme.Margin, Theme.Margin + 4));
    }

    static GainStrip NewStrip(Align along, Align across)
    {
        var strip = Node.Create<GainStrip>();
        strip.GetComponent<StackLayout>()!.Aligned(along, across);
        return strip;
    }
}
