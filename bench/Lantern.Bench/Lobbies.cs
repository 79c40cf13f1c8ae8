using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Gallery;
using Lantern.Gallery.Scenes.Challenges;
using Lantern.Gallery.Scenes.Hud;
using Lantern.Gallery.Scenes.Social;
using Lantern.Gallery.Scenes.World;
using Lantern.Game.Foundation.Screens;
using Lantern.Game.Look;

namespace Lantern.Bench;

/// <summary>Time to open the lobbies and rankings of fights.</summary>
sealed class Lobbies : Benchmark
{
    const int Rounds = 5;

    /// <summary>
    /// The scenes to measure, in groups. The time to open the simple scene "Before" is subtracted from the time to open each lobby of its group.
    /// </summary>
    static readonly (GalleryScene Before, GalleryScene[] Lobbies)[] groups =
    [
        (new NoMails(),
        [
            new Arenas(), new JobArenaLobby(), new JobArenaRanking(), new TeamArenaLobby(), new DuelLobby(), new DungeonList(),
            new DungeonDetail(), new DungeonRanks(),
            new RaidList(), new RaidLobby(), new SwarmLobby(), new SwarmRanks(), new AnotherWorldLobby(), new Rankings(),
        ]),
        (new InGame(), [new BossList(), new WorldBossLobby(), new SummonedBossLobby()]),
        (new OwnGuild(), [new GuildHunt(), new GuildSharedBosses(), new GuildDamageRanks(), new GuildDungeonChoice(), new GuildDungeonRankings()]),
    ];

    public override string Meaning =>
        "percent of a 10th of a second that the slowest lobby or ranking takes longer to open for the first time than a dialog without content, up to the drawing calls";
    public override double Limit => 120;

    public override double Measure() => groups.Max(static group => group.Lobbies.Max(MeasureOpening) - MeasureOpening(group.Before));

    /// <summary>Returns the median time to open the scene, each time in a new game. The first time is skipped, because it includes JIT compilation.</summary>
    static double MeasureOpening(GalleryScene scene) => Median(Enumerable.Range(0, Rounds + 1).Select(_ =>
    {
        using var app = new App(new AppOptions { Time = new StepClock() }) { Renderer = new UnseenRenderer() };
        TextIcons.Register();
        return Time(() =>
        {
            scene.Build(UiRoot.GetInstance().Panels);
            app.Frame();
        });
    }).Skip(1));
}
