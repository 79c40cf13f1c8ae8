using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>
/// What stands on the edges of the stage: above what lies on the hero, what is on just now, and which place this is; below what one
/// can do with this fight. What fights bring of their own comes to the same layer.
/// </summary>
public sealed class StageFrame : BaseDialog<StageFrame>
{
    Label txMapName = null!;

    protected internal override Node Home => UiRoot.GetInstance().Stage;

    protected override void SetUp()
    {
        SetMute(true);
        keepCurrentDeep = true;
        GameUtil.GetInstance().currentMap.Bind(this, map => txMapName.Text = map?.GetName() ?? "");
    }

    /// <summary>Where nothing comes to be fought, the way leads over the map. A new player starts in such a place.</summary>
    static Button SetOut() => PrimaryButton("出发冒险", static () => View<WorldMapPanel>().ShowHunt()).Size(320, Theme.TouchSize).Guides(GuideEvent.Travel, 1)
        .ShownWhile(GameUtil.GetInstance().currentMap, static place => place is { IsPeaceful: true });

    static Button MeterSwitch()
    {
        var sign = Icon("crossed-slashes", 38);
        var button = IconButton(sign, DamageMeter.GetInstance().Switch);
        DamageMeter.GetInstance().isOn.Bind(sign, isOn => sign.Color = isOn ? Theme.Gold : Theme.Paper);
        return button.ShownWhile(GameUtil.GetInstance().currentMap, static place => place is { IsPeaceful: false });
    }

    static Node WherePlaceIs(Label name)
    {
        var game = GameUtil.GetInstance();
        var spawn = SpawnUtil.GetInstance();
        return Column(
            name.Bold().Right(), Node.Create<WaveTimer>(),
            // Other battles show their own time there.
            Column(
                Text("", Theme.SmallText, Theme.MutedPaper).Right().Shows(spawn.spawnDelay, static delay => $"{Word("刷怪速度")}:{delay}s").ShownWhile(spawn.spawnDelay, static delay => delay > SpawnUtil.ShortestDelay),
                Text("", Theme.SmallText, Theme.MutedPaper).Right().Shows(game.challengePoints, static points => $"{Word("挑战点")}:{points.Now}/{points.Most}").ShownWhile(game.challengePoints, static points => points.Now > 0))
                .Spacing(0).ShownWhile(spawn.turnSize, static size => size > 0))
            .Spacing(0);
    }

    protected override Node Build() => Layer(
        Column(
            Row(Node.Create<BuffBar>(), Spacer(), Node.Create<BoxSigns>(), Node.Create<ExpTransfer>(), WherePlaceIs(txMapName = Text("", 30, Theme.Gold))).Aligned(Align.Start, Align.Start),
            Spacer(),
            Row(SetOut(), Spacer(), MeterSwitch())).Spacing(0).Padding(new Insets(Theme.Gap, Theme.SmallGap)).Stretch()).Stretch();
}
