using Lantern.Game.Challenges;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>
/// What stands on the edges of the stage: above what lies on the hero, what is on just now, and which place this is; below what one
/// can do with this fight. What fights bring of their own comes to the same layer.
/// </summary>
public sealed class StageFrame : StageDialog<StageFrame>
{
    const float PlaceWidth = 330;

    Label txMapName = null!;

    protected override void SetUp()
    {
        keepCurrentDeep = true;
        Follow(this, (place, fight) => txMapName.Text = (fight ?? place)?.GetName() ?? "");
    }

    /// <summary>Where the role is, and where else it fights just now, if it does.</summary>
    static T Follow<T>(T block, Action<MapNodeTemplate?, IndexTemplate?> show) where T : Component
    {
        var game = GameUtil.GetInstance();
        game.currentMap.BindAlways(block, _ => show(game.currentMap.Value, game.fightPlace.Value));
        game.fightPlace.BindAlways(block, _ => show(game.currentMap.Value, game.fightPlace.Value));
        return block;
    }

    static Button ShownWhere(Button button, Func<MapNodeTemplate?, IndexTemplate?, bool> isSo) =>
        Follow(button, (place, fight) => button.Node.Active = isSo(place, fight));

    /// <summary>
    /// Where nothing comes to be fought, the way leads over the map. A new player starts in such a place, and whoever ends his day there
    /// should know that the night will bring him nothing.
    /// </summary>
    static Button SetOut() => ShownWhere(
        PrimaryButton(
            Column(Text("出发冒险", Theme.ButtonText, Theme.Ink).Bold().Centered().OneLine(), Text("这里没有离线收益", 22, Theme.Ink).Centered().OneLine(16))
                .Spacing(0).Aligned(Align.Stretch, Align.Center).Padding(new Insets(Theme.Gap, 0)),
            static () => View<WorldMapPanel>().ShowHunt()).Size(380, Theme.TouchSize).Guides(GuideEvent.Travel, 1),
        static (place, fight) => place is { IsPeaceful: true } && fight is null);

    static Button MeterSwitch()
    {
        var sign = Icon("crossed-slashes", 38);
        var button = IconButton(sign, DamageMeter.GetInstance().Switch);
        DamageMeter.GetInstance().isOn.Bind(sign, isOn => sign.Color = isOn ? Theme.Gold : Theme.Paper);
        // Whoever comes home from a fight can still put away its numbers.
        return ShownWhere(button, static (place, fight) => place is { IsPeaceful: false } || fight is not null || DamageMeter.GetInstance().isOn.Value);
    }

    /// <summary>While not all of its bosses are dead.</summary>
    static Node AnotherWorldSign()
    {
        var alive = AnotherWorldManager.GetInstance().alive;
        return StageSign("magic-portal", Theme.Violet, Text().Shows(alive, static number => $"{number}"), Open<AnotherWorldDialog>)
            .ShownWhile(alive, static number => number > 0);
    }

    /// <summary>For an hour each evening.</summary>
    static Node GuildDungeonSign()
    {
        var openUntil = GuildDungeonManager.GetInstance().openUntil;
        return StageSign("stone-tower", Theme.Azure,
            Text().CountsDown(() => openUntil.Value, TimeUtils.GetInstance().GetCountdownTimeStringHourMin), Open<GuildDungeonDialog>)
            .ShownWhile(openUntil, static until => !until.IsOver);
    }

    static StackLayout WherePlaceIs(Label name)
    {
        var game = GameUtil.GetInstance();
        var spawn = SpawnUtil.GetInstance();
        return Column(
            name.Bold().Right().OneLine(16).Outlined(), Node.Create<WaveTimer>(),
            // Other battles show their own time there.
            Column(
                Fact().Shows(spawn.spawnDelay, static delay => $"{Word("刷怪速度")}{Colon}{delay}s")
                    .ShownWhile(spawn.spawnDelay, static delay => delay > SpawnDetail.ShortestDelay),
                Fact().Shows(game.challengePoints, static points => $"{Word("挑战点")}{Colon}{points.Now}/{points.Most}")
                    .ShownWhile(game.challengePoints, static points => points.Now > 0))
                .Spacing(0).ShownWhile(spawn.turnSize, static size => size > 0))
            .Spacing(0);

        // The sun may stand behind it.
        static Label Fact() => Text("", Theme.SmallText).Right().Outlined();
    }

    protected override Node Build()
    {
        var signs = Row(Node.Create<BuffBar>(), Spacer(), Node.Create<BoxSigns>(), AnotherWorldSign(), GuildDungeonSign(), Node.Create<ExpTransfer>())
            .Aligned(Align.Start, Align.Start).GrowX();
        StageEdge.GetInstance().heads.BindAlways(signs, heads => signs.Padding = new Insets(0, heads > 0 ? StageEdge.HeadHeight : 0, 0, 0));
        return Layer(
            Column(
                Row(signs, WherePlaceIs(txMapName = Text("", 30, Theme.Gold)).Width(PlaceWidth)).Aligned(Align.Start, Align.Start),
                Spacer(),
                Row(SetOut(), Spacer(), MeterSwitch())).Spacing(0).Padding(new Insets(Theme.Gap, Theme.SmallGap)).Stretch()).Stretch();
    }
}
