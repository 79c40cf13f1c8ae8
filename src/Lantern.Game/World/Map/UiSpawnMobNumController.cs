/*
 * Steps the wave limit kept in SpawnUtil up or down by one and offers a help text that closes by
 * itself. No copy of the limit is held here: the buttons write to SpawnUtil, and a change of its
 * maxWaveSize or turnSize redraws the label and both buttons. Hiding the control also closes the
 * help.
 */
using Lantern.Engine.Animation;
using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.World;

/// <summary>Control on the edge of the stage that sets how many monsters may come at once during the idle battle.</summary>
public sealed class UiSpawnMobNumController : StageDialog<UiSpawnMobNumController>
{
    /// <summary>Seconds after which the help text closes.</summary>
    const float HelpSeconds = 10;

    Button btLess = null!;
    Label txCurrentNum = null!;
    Button btMore = null!;
    Node helpPanel = null!;

    static SpawnUtil Spawn => SpawnUtil.GetInstance();

    protected override void OnHide() => helpPanel.Active = false;

    static void Change(int by)
    {
        Spawn.SetMaxSpawnMobNum(Spawn.maxWaveSize.Value + by);
        AudioManager.GetInstance().PlayOnce(SoundNumber.Tap);
    }

    /// <summary>Shows the limit, in red when it can't be raised any further; "--" = no limit.</summary>
    void ShowLimit()
    {
        // With a turn size of 5, a limit of 5 reads "x5" in red and only minus works; at 0 it
        // reads "--", minus is off and plus works.
        var limit = Spawn.maxWaveSize.Value;
        (btLess.Interactable, btMore.Interactable) = (limit > 0, limit < Spawn.turnSize.Value);
        txCurrentNum.Text = limit < 1 ? "--" : $"x{limit}";
        txCurrentNum.Color = btMore.Interactable ? Theme.MutedPaper : Theme.Cinnabar;
    }

    void ToggleHelp()
    {
        // Only opening fades the panel in; closing takes effect at once.
        helpPanel.Active = !helpPanel.Active;
        Later(HelpSeconds, () => helpPanel.Active = false, this);
        if (helpPanel.Active)
            this.Tween(0.15f, t => helpPanel.Pose = Pose.Rest with { Tint = Color.White.WithAlpha(t) }, key: nameof(helpPanel));
    }

    protected override Node Build()
    {
        var strip = Row(btLess = IconButton("minus", static () => Change(-1)), Icon("imp", 36, Theme.Gold),
            txCurrentNum = Text("", 30).Bold().Centered().Width(64), btMore = IconButton("plus", static () => Change(1)),
            IconButton("question", ToggleHelp)).Spacing(4).Padding(new Insets(-IconButtonInset, 0, 0, 0));
        // Both values are bound because plus depends on the limit and the turn size. The strip has
        // to exist first, as its label is passed to the bindings.
        Spawn.maxWaveSize.Bind(txCurrentNum, _ => ShowLimit());
        Spawn.turnSize.Bind(txCurrentNum, _ => ShowLimit());
        helpPanel = Row(Text("一次最多来多少怪物,由你决定;“--”是全部一起来。怪物越少,打得越稳;越多,打得越快。", Theme.SmallText).GrowX())
            .Padding(Theme.Margin).Background(Theme.Toast).Hidden();
        return Layer(Column(helpPanel, strip).Spacing(0).Aligned(Align.End, Align.Start).Padding(new Insets(Theme.Margin, Theme.SmallGap)).Stretch()).Stretch();
    }
}
