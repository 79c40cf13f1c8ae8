using Lantern.Engine.Animation;
using Lantern.Game.Challenges;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>
/// Shows information on the edges of the stage: the hero's buffs, current events and the name of the place at the top, and buttons for the fight at the
/// bottom. Views of particular fights are in the same layer.
/// </summary>
public sealed class StageFrame : StageDialog<StageFrame>
{
    const float PlaceWidth = 330;

    Label txMapName = null!;

    /// <summary>Contains the name of the place, and the facts below it.</summary>
    public Node Place => txMapName.Node.Parent!;

    protected override void SetUp()
    {
        keepCurrentDeep = true;
        BindLocation(this, (place, fight) => txMapName.Text = (fight ?? place)?.GetName() ?? "");
    }

    /// <summary>Runs a callback now and at each change. It gets the role's place, and the location of the battle, which is null for the idle battle.</summary>
    static T BindLocation<T>(T block, Action<MapNodeTemplate?, IndexTemplate?> show) where T : Component
    {
        var game = GameUtil.GetInstance();
        game.currentMap.BindAlways(block, _ => show(game.currentMap.Value, game.fightLocation.Value));
        game.fightLocation.BindAlways(block, _ => show(game.currentMap.Value, game.fightLocation.Value));
        return block;
    }

    static Button ShownWhere(Button button, Func<MapNodeTemplate?, IndexTemplate?, bool> condition) =>
        BindLocation(button, (place, fight) => button.Node.Active = condition(place, fight));

    /// <summary>
    /// Creates the button that opens the map in places without monsters, such as the first village. Its second line says that the role earns nothing there
    /// while the player is offline.
    /// </summary>
    static Button TravelButton() => ShownWhere(
        PrimaryButton(
            Column(Text("出发冒险", Theme.ButtonText, Theme.Ink).Bold().Centered().OneLine(), Text("这里没有离线收益", 22, Theme.Ink).Centered().OneLine(16))
                .Spacing(0).Aligned(Align.Stretch, Align.Center).Padding(new Insets(Theme.Gap, 0)),
            static () => View<WorldMapPanel>().ShowHuntingGround()).Size(380, Theme.TouchSize).Guides(GuideEvent.Travel, 1),
        static (place, fight) => place is { IsPeaceful: true } && fight is null);

    static Button MeterSwitch()
    {
        var icon = Icon("crossed-slashes", 38);
        var button = IconButton(icon, DamageMeter.GetInstance().Toggle);
        DamageMeter.GetInstance().isOn.Bind(icon, isOn => icon.Color = isOn ? Theme.Gold : Theme.Paper);
        // While the damage numbers are on, the button stays visible even in peaceful places, so that they can be switched off after a fight.
        return ShownWhere(button, static (place, fight) => place is { IsPeaceful: false } || fight is not null || DamageMeter.GetInstance().isOn.Value);
    }

    /// <summary>Creates the button for the other world. It is visible while some of the bosses there are alive.</summary>
    static Node AnotherWorldButton()
    {
        var alive = AnotherWorldManager.GetInstance().unbeatenGates;
        return StageButton("magic-portal", Theme.Violet, Text().Shows(alive, static number => $"{number}"), Open<AnotherWorldDialog>)
            .ShownWhile(alive, static number => number > 0);
    }

    /// <summary>Creates the button for the guild dungeon. It is visible while the dungeon is open.</summary>
    static Node GuildDungeonButton()
    {
        var openUntil = GuildDungeonManager.GetInstance().openUntil;
        return StageButton("stone-tower", Theme.Azure,
            Text().CountsDown(() => openUntil.Value, TimeUtils.GetInstance().GetCountdownTimeStringHourMin), Open<GuildDungeonDialog>)
            .ShownWhile(openUntil, static until => !until.IsOver);
    }

    static StackLayout PlaceInfo(Label name)
    {
        var game = GameUtil.GetInstance();
        var spawn = SpawnUtil.GetInstance();
        return Column(
            name.Bold().Right().OneLine(16).Outlined(), Node.Create<WaveTimer>(),
            // Hidden during battles other than the idle battle, because these show other information there.
            Column(
                Fact().Shows(spawn.spawnDelay, static delay => $"{Word("刷怪速度")}{Colon}{delay}s")
                    .ShownWhile(spawn.spawnDelay, static delay => delay > SpawnDetail.MinDelay),
                Fact().Shows(game.challengePoints, static points => $"{Word("挑战点")}{Colon}{points.Now}/{points.Most}")
                    .ShownWhile(game.challengePoints, static points => points.Now > 0))
                .Spacing(0).ShownWhile(spawn.turnSize, static size => size > 0))
            .Spacing(0);

        // The outline keeps the text readable in front of a bright background.
        static Label Fact() => Text("", Theme.SmallText).Right().Outlined();
    }

    /// <summary>Moves a row down to make room for what a fight shows above it, or back up. It glides, because the player may be watching it.</summary>
    static void MakeRoomAbove(StackLayout row, float height)
    {
        var distance = height - row.Padding.Top;
        if (distance == 0)
            return;
        // If the row is still gliding, it goes on from where it is.
        distance += row.Node.Pose.Shift.Y;
        row.Padding = new Insets(0, height, 0, 0);
        row.Tween(0.2f, t => row.Node.Pose = Pose.Rest with { Shift = new(0, distance * (1 - t)) }, key: nameof(MakeRoomAbove));
    }

    protected override Node Build()
    {
        var topRow = Row(Node.Create<BuffBar>(), Spacer(), Node.Create<BoxButtons>(), AnotherWorldButton(), GuildDungeonButton(), Node.Create<ExpTransfer>())
            .Aligned(Align.Start, Align.Start).GrowX();
        StageEdge.GetInstance().topBlockCount.BindAlways(topRow, blockCount => MakeRoomAbove(topRow, blockCount > 0 ? StageEdge.TopHeight : 0));
        return Layer(
            Column(Row(topRow, PlaceInfo(txMapName = Text("", 30, Theme.Gold)).Width(PlaceWidth)).Aligned(Align.Start, Align.Start))
                .Padding(new Insets(Theme.Margin, Theme.SmallGap)).Stretch(),
            TravelButton().Pin(0, 0, Theme.Margin, Theme.Gap),
            MeterSwitch().Pin(1, 0, IconButtonInset - Theme.Margin, Theme.SmallGap)).Stretch();
    }
}
