namespace Lantern.Sounds;

static partial class Music
{
    /// <summary>
    /// Loudness of the music in LUFS (perceived loudness in decibels). It is the same for all tracks, so that the volume doesn't change between
    /// places.
    /// </summary>
    const double Loudness = -24;

    /// <summary>All music of the game. Music that plays for hours consists of two alternating tracks in different keys.</summary>
    public static readonly GameSound[] All =
    [
        new("title", static () => Mix.Join(Title())),
        new("wander", static () => Mix.Join(Wander(), Wander2())),
        new("night", static () => Mix.Join(Night(), Night2())),
        new("battle", static () => Mix.Join(Battle(), Battle2())),
    ];

    /// <summary>title.ogg: a zither alone, then with a flute above it.</summary>
    static Mix Title() => new Track(tonic: 196, tempo: 60, bars: 18, seed: 11)
        .Play(Voices.Guqin, 0, "5,- 1 2 | 3--~ 2_ 1_ | 2- 6,- | 5,--- | 5,- 1 2 | 3- 5-~ | 3_ 2_ 1 2 6,_ 1_ | 1---", 0.72, -0.1)
        .Play(Voices.Xiao, 8, "5'- 6' 5' | 3'- 2' 1' | 2'_ 3'_ 5' 6'- | 5'-- 0", 0.4, 0.25)
        .Play(Voices.Guqin, 12, "1- 6, 1 | 5,- 3 2~ | 3_ 5_ 2 1 6, | 1---", 0.7, -0.1)
        .Play(Voices.Xiao, 12, "0--- | 3'- 2' 1' | 6- 5- | 1'---", 0.22, 0.25)
        .Play(Voices.Zheng, 3, "0 5_ 6_ 1'_ 2'_ 5'", 0.45, 0.3)
        .Accompany(Voices.Zheng, 4, "1--- | 6,--- | 5,--- | 1--- | 1--- | 6,--- | 2--- | 5,--- | 6,--- | 1--- | 5,--- | 1---", "035653 3", 0.62, 0.3)
        .Play(Voices.Guqin, 0,
            "1,--- | 1,--- | 5,,--- | 5,,--- | 1,--- | 6,,--- | 5,,--- | 1,--- | 1,--- | 6,,--- | 2,--- | 5,,--- | 6,,--- | 1,--- | 5,,--- | 1,--- | 1,--- | 5,,---", 0.45)
        .Play(Voices.Zheng, 16, "5_ 6_ 1'_ 2'_ 3'- | 2'_ 1'_ 6_ 5_ 5-", 0.8, 0.3)
        .Finish(roomSize: 0.75, loudness: Loudness);
}
