using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>
/// Shows what the player has gained or lost: on the edge of the stage if it comes from the fight or the stage is beside the open view, otherwise over the
/// title of the view.
/// </summary>
public sealed class ObtainDialog : SceneSingleton<ObtainDialog>
{
    /// <summary>Seconds after a tap during which a gain counts as the result of the tap. Long enough for a distant server to answer.</summary>
    const double AnswerTime = 1.2;

    /// <summary>Real time of the last call of <see cref="MarkNextAsFromFight"/>, in seconds.</summary>
    double fightReportedAt = double.NegativeInfinity;

    /// <summary>Real time of the last call of <see cref="MarkNextAsFromPlayer"/>, in seconds.</summary>
    double playerActionAt = double.NegativeInfinity;

    GainStrip titleStrip = null!;
    GainStrip stageStrip = null!;

    /// <summary>Whether another view lists the gains, so that they aren't shown here.</summary>
    public bool IsQuiet { get; set; }

    /// <summary>Raised when money or experience is gained in a fight, with its kind and amount.</summary>
    public event Action<ObtainType, long>? GainedInFight;

    protected override Node DefaultParent => UiRoot.GetInstance().Notices;

    /// <summary>Whether a gain that arrives now comes from the fight, and not from an action of the player in an open view.</summary>
    public bool IsFromFight => UiRoot.GetInstance().HasStage && !IsQuiet
        && (App.Clock.RealSeconds - LatestActionAt > AnswerTime || fightReportedAt >= LatestActionAt || PanelManager.GetInstance().FindTop() is null);

    double LatestActionAt => Math.Max(App.Pointer.ClickedAt, playerActionAt);

    /// <summary>Whether the stage is visible beside the open views. The world map covers it.</summary>
    static bool IsStageBeside => UiRoot.GetInstance() is { HasColumn: true } root && !root.Screens.Children.Any(static screen => screen.Active);

    GainStrip StripFor(bool isFromFight) => isFromFight || IsStageBeside ? stageStrip : titleStrip;

    /// <summary>Marks the following gains as won in the fight, until the next action of the player.</summary>
    public void MarkNextAsFromFight() => fightReportedAt = App.Clock.RealSeconds;

    /// <summary>Marks the gains of the next <see cref="AnswerTime"/> seconds as the result of an action of the player.</summary>
    public void MarkNextAsFromPlayer() => playerActionAt = App.Clock.RealSeconds;

    /// <summary>Shows a gain as text, with an optional icon. If <paramref name="ownColor"/> is transparent, the icon has a default colour.</summary>
    /// <param name="isFromFight">Whether the gain comes from the fight; null to use <see cref="IsFromFight"/>.</param>
    public void Create(string? textString, Sprite? sprite, ObtainType obtainType, Color ownColor = default, bool? isFromFight = null)
    {
        // Plain texts, such as a new level, are shown even while IsQuiet is set, because no list of gains contains them.
        if (IsQuiet && (sprite is not null || obtainType != ObtainType.None) || string.IsNullOrEmpty(textString))
            return;
        var color = ownColor.A > 0 ? ownColor : Theme.Paper;
        if (sprite is null && TextIcons.Of(obtainType) is { Icon: not "" } money)
            (sprite, color) = (Icons.Get(money.Icon), money.Color);
        StripFor(isFromFight ?? IsFromFight).Add(new(Word(textString), sprite, color));
    }

    /// <summary>Shows a gained or lost amount. It is added to the previous amount of the same kind if that is still visible.</summary>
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
        // Leaves space for the round button in the lower right corner of the stage.
        (stageStrip = NewStrip(Align.End, Align.End))
            .Stretch(new Insets(Theme.Margin, 0, Theme.TouchSize + Theme.Margin, Theme.Margin)).Node.SetParent(UiRoot.GetInstance().Stage);

    /// <summary>
    /// Stretches the strip across its layer, so that long names stay inside the layer. The margin lets the first line cover the title completely.
    /// </summary>
    protected override Node Build()
    {
        (titleStrip = NewStrip(Align.Start, Align.Center)).Background = new() { Fill = Theme.Night, Radius = 999 };
        return titleStrip.Stretch(new Insets(Theme.Margin, Theme.Margin + 4));
    }

    static GainStrip NewStrip(Align along, Align across)
    {
        var strip = Node.Create<GainStrip>();
        strip.GetComponent<StackLayout>()!.Aligned(along, across);
        return strip;
    }
}
