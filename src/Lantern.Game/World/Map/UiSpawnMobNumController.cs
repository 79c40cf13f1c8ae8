using Lantern.Engine.Animation;

namespace Lantern.Game.World;

/// <summary>
/// On the edge of the stage while the idle battle is fought: how many monsters may come at once, how long they take, and the
/// challenge points of who fights.
/// </summary>
public sealed class UiSpawnMobNumController : BaseDialog<UiSpawnMobNumController>
{
    /// <summary>Below this there is nothing to tell.</summary>
    const int UsualDelay = 2;

    Node helpPanel = null!;

    protected internal override Node Home => UiRoot.GetInstance().Stage;

    static SpawnUtil Spawn => SpawnUtil.GetInstance();

    protected override void SetUp() => SetMute(true);

    protected override void OnHide() => helpPanel.Active = false;

    static void Change(int by) => Spawn.SetMaxSpawnMobNum(Spawn.limitMaxMob.Value + by);

    /// <summary>Red once it can't be more.</summary>
    static void ShowLimit(Label label, int limit)
    {
        label.Text = limit < 1 ? "--" : $"x{limit}";
        label.Color = limit < Spawn.turnSize.Value ? Theme.Paper : Theme.Cinnabar;
    }

    void Help()
    {
        helpPanel.Active = !helpPanel.Active;
        if (helpPanel.Active)
            this.Tween(0.15f, t => helpPanel.Pose = Pose.Rest with { Tint = Color.White.WithAlpha(t) }, name: nameof(helpPanel));
    }

    protected override Node Build()
    {
        var txCurrentNum = Text("", 30).Bold().Centered().Width(64);
        Spawn.limitMaxMob.Bind(txCurrentNum, limit => ShowLimit(txCurrentNum, limit));
        Spawn.turnSize.Bind(txCurrentNum, _ => ShowLimit(txCurrentNum, Spawn.limitMaxMob.Value));
        var game = GameUtil.GetInstance();
        var strip = Row(
            IconButton("minus", static () => Change(-1)), Icon("imp", 36, Theme.Gold), txCurrentNum, IconButton("plus", static () => Change(1)),
            Spacer(),
            Text("", Theme.SmallText, Theme.MutedPaper).Shows(Spawn.spawnDelay, static delay => $"{Word("刷怪速度")}:{delay}s").ShownWhile(Spawn.spawnDelay, static delay => delay > UsualDelay),
            Text("", Theme.SmallText, Theme.MutedPaper).Shows(game.challengePoints, static points => $"{Word("挑战点")}:{points.Now}/{points.Most}").ShownWhile(game.challengePoints, static points => points.Now > 0),
            IconButton("question", Help)).Spacing(4);
        helpPanel = Row(Text("一次最多来多少怪物,由你决定;“--”是全部一起来。怪物越少,打得越稳;越多,打得越快。", Theme.SmallText).GrowX())
            .Padding(Theme.Margin).On(Theme.Toast).Hidden();
        var below = Column(helpPanel, strip).Spacing(0).Padding(new Insets(Theme.Gap, 0)).Stretch();
        below.Aligned(Align.End, Align.Stretch).Node.Rect!.AnchorMin = new(0, 1 - UiRoot.StageShare);
        return Layer(below).Stretch();
    }
}
