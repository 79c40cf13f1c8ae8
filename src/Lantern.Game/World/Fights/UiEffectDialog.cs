/*
 * Shows a strip with a warning that closes itself: one shared clip unfolds the strip, carries the
 * words across it and hides the dialog at its end, so callers only start it.
 */
using Lantern.Engine.Animation;

namespace Lantern.Game.World;

/// <summary>A banner across the stage that announces a boss.</summary>
public sealed class UiEffectDialog : StageDialog<UiEffectDialog>
{
    const float Top = 196;

    /// <summary>
    /// The tracks find their nodes by the names given in Build and Words, so both must change
    /// together. Between 0.25 s and 1.3 s the words only drift from -14 to 14, slow enough to read.
    /// </summary>
    static readonly AnimationClip warning = new AnimationClip(1.5f)
        .Move("Strip", new PoseKey(0) { Scale = new(1, 0) }, new PoseKey(0.16f, Ease.Out), new PoseKey(1.3f), new PoseKey(1.5f, Ease.In) { Scale = new(1, 0) })
        .Move("Words", new PoseKey(0) { Shift = new(-500, 0), Tint = Color.White.WithAlpha(0) }, new PoseKey(0.25f, Ease.Out) { Shift = new(-14, 0) },
            new PoseKey(1.3f) { Shift = new(14, 0) }, new PoseKey(1.5f) { Shift = new(300, 0), Tint = Color.White.WithAlpha(0) })
        .CallAt<UiEffectDialog>(1.5f, static dialog => dialog.Hide());

    ClipPlayer player = null!;

    public void ShowBossWaring()
    {
        // The player is null until Build has run, so the dialog is shown before the clip is
        // played.
        Show();
        player.Play(warning);
    }

    protected override Node Build()
    {
        var strip = Layer(
            Words()).Height(110).Named("Strip")
            .Background(new PanelStyle { Fill = Color.FromHex("#3A0F0D").WithAlpha(0.86f), Border = Theme.Gold.WithAlpha(0.7f), Radius = Theme.Radius });
        // Lets pointer input pass through the strip while it lies across the stage.
        strip.GetComponent<Panel>()!.CatchesPointer = false;
        var root = Column(strip).Padding(new Insets(Theme.Margin, Top, Theme.Margin, 0)).Stretch();
        player = root.Node.AddComponent<ClipPlayer>();
        return root;
    }

    static Node Words() => Row(Icon("oni", 64, Theme.Cinnabar), Text("强敌来袭", 56, Theme.Gold).Bold().OneLine(), Icon("oni", 64, Theme.Cinnabar))
        .Spacing(Theme.LargeGap).Pin(0.5f, 0.5f).Named("Words");
}
