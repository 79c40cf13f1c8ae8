namespace Lantern.Sounds;

static class Music
{
    /// <summary>In LUFS, the same for all, so that nobody reaches for the volume when a place changes.</summary>
    const double Level = -24;

    public static readonly Recipe[] All = [new("title", Title), new("wander", Wander), new("night", Night), new("battle", Battle)];

    /// <summary>Evening, before the lamp is lit: a zither alone, then a flute above it.</summary>
    static Mix Title() => new Piece(tonic: 196, tempo: 60, bars: 18, seed: 11)
        .Play(Voices.Guqin, 0, "5,- 1 2 | 3--~ 2_ 1_ | 2- 6,- | 5,--- | 5,- 1 2 | 3- 5-~ | 3_ 2_ 1 2 6,_ 1_ | 1---", 0.72, -0.1)
        .Play(Voices.Xiao, 8, "5'- 6' 5' | 3'- 2' 1' | 2'_ 3'_ 5' 6'- | 5'-- 0", 0.4, 0.25)
        .Play(Voices.Guqin, 12, "1- 6, 1 | 5,- 3 2~ | 3_ 5_ 2 1 6, | 1---", 0.7, -0.1)
        .Play(Voices.Xiao, 12, "0--- | 3'- 2' 1' | 6- 5- | 1'---", 0.22, 0.25)
        .Play(Voices.Zheng, 3, "0 5_ 6_ 1'_ 2'_ 5'", 0.45, 0.3)
        .Accompany(Voices.Zheng, 4, "1--- | 6,--- | 5,--- | 1--- | 1--- | 6,--- | 2--- | 5,--- | 6,--- | 1--- | 5,--- | 1---", "035653 3", 0.62, 0.3)
        .Play(Voices.Guqin, 0,
            "1,--- | 1,--- | 5,,--- | 5,,--- | 1,--- | 6,,--- | 5,,--- | 1,--- | 1,--- | 6,,--- | 2,--- | 5,,--- | 6,,--- | 1,--- | 5,,--- | 1,--- | 1,--- | 5,,---", 0.45)
        .Play(Voices.Zheng, 16, "5_ 6_ 1'_ 2'_ 3'- | 2'_ 1'_ 6_ 5_ 5-", 0.8, 0.3)
        .Finish(room: 0.75, level: Level);

    /// <summary>A road with hills: lute and flute take turns, the zither walks along.</summary>
    static Mix Wander() => new Piece(tonic: 293.66, tempo: 84, bars: 24, seed: 5)
        .Play(Voices.Pipa, 0,
            "3_ 5_ 6_ 5_ 3- | 2_ 3_ 5_ 3_ 2- | 1_ 2_ 3_ 5_ 2_ 3_ 1 | 6,-- 0 | 3_ 5_ 6_ 1'_ 6- | 5_ 6_ 5_ 3_ 2- | 3_ 5_ 3_ 2_ 1_ 2_ 6, | 5,-- 0", 0.62, -0.2)
        .Play(Voices.Xiao, 8, "1'- 6 1' | 5- 3 5 | 6_ 5_ 3 2 3 | 5-- 0 | 1' 6_ 5_ 6- | 3 5_ 3_ 2- | 1 2_ 3_ 2_ 1_ 6, | 1-- 0", 0.27, 0.2)
        .Play(Voices.Pipa, 12, "0--- | 0- 6_ 5_ 3_ 2_ | 0--- | 0 1_ 2_ 3_ 5_ 6", 0.36, -0.2)
        .Play(Voices.Zheng, 16,
            "3_ 5_ 6_ 5_ 3-~ | 2_ 3_ 5_ 3_ 2- | 1_ 2_ 3_ 5_ 2_ 3_ 1 | 6,-- 0 | 6_ 1'_ 2'_ 1'_ 6- | 5_ 6_ 1'_ 6_ 5- | 3_ 5_ 2_ 3_ 1_ 2_ 6,_ 1_ | 1-- 0",
            0.55, -0.1)
        .Play(Voices.Xiao, 20, "6-- 5 | 3-- 2 | 1- 2- | 3-- 0", 0.17, 0.25)
        .Accompany(Voices.Zheng, 0,
            "1,--- | 5,,--- | 1,--- | 6,,--- | 1,--- | 5,,--- | 6,,--- | 5,,--- | 1,--- | 1,--- | 6,,--- | 5,,--- | 6,,--- | 2,--- | 5,,--- | 1,--- | 1,--- | 5,,--- | 1,--- | 6,,--- | 6,,--- | 5,,--- | 5,,--- | 1,---", "0 5 3 6 ", 0.4, 0.3)
        .Strike(() => Percussion.Woodblock(900), 0, 24, "    x     x x   ", 0.3, 0.4)
        .Strike(() => Percussion.Drum(92, 0.2), 8, 16, "X         x     ", 0.16)
        .Finish(room: 0.6, level: Level);

    /// <summary>Dark places: few tones, long echoes, and somebody who walks through them with a light.</summary>
    static Mix Night() => new Piece(tonic: 196, tempo: 66, bars: 44, seed: 21)
        .Play(Voices.Guqin, 0, "6,,- 1, 2, | 3,--~ 2, | 1,- 6,,- | 6,,--- | 3,- 5,- | 6,--~ 5, | 3,_ 2,_ 1, 2,- | 6,,---", 0.55, -0.1)
        .Play(Voices.Xiao, 8, "6,- 1 2 | 3-- 2_ 1_ | 2- 1 2 | 6,--- | 3- 5 6 | 5_ 3_ 2 3- | 2_ 1_ 2 1 6, | 6,-- 0", 0.3, 0.2, octave: 1)
        .Play(Voices.Zheng, 16, "0 3_ 5_ 6- | 5_ 3_ 2- 0 | 0 2_ 3_ 5- | 3--- | 0 6_ 1'_ 2'- | 1'_ 6_ 5- 0 | 3_ 2_ 1_ 2_ 3- | 6,--~ 0", 0.85, 0.25, octave: 1)
        .Play(Voices.Xiao, 28, "3--- | 2- 3 5 | 6--- | 5-- 3 | 2- 1- | 2_ 3_ 2 1- | 6,--- | 6,-- 0", 0.28, 0.2, octave: 1)
        .Play(Voices.Guqin, 36, "6,,--- | 0--- | 3,--~ 2, | 1,--- | 0--- | 2,--- | 6,,--- | 0---", 0.6, -0.1)
        .Accompany(Voices.Zheng, 8,
            "6,--- | 6,--- | 2--- | 6,--- | 3--- | 6,--- | 2--- | 6,--- | 6,--- | 2--- | 5,--- | 3--- | 2--- | 5,--- | 1--- | 6,---", "0 5 6 3 ", 0.34, 0.3)
        .Accompany(Voices.Zheng, 28, "6,--- | 5,--- | 6,--- | 5,--- | 5,--- | 1--- | 6,--- | 6,---", "0 5 6 3 ", 0.34, 0.3)
        .Strike(() => Percussion.Drum(110, 0.2), 8, 16, "X          x    ", 0.14)
        // The night watchman's clapper.
        .Strike(() => Percussion.Woodblock(900), 24, 12, "X           x x ", 0.3, 0.35)   // the night watchman's clapper
        .Finish(room: 0.8, level: Level);

    /// <summary>
    /// Drums behind the screen: never loud, always on the move, with two rests in which only a few strings sound. The small gong opens each
    /// section.
    /// </summary>
    static Mix Battle()
    {
        const string Chords = "6,--- | 6,--- | 5,--- | 6,--- | 6,--- | 1--- | 2--- | 6,---", Steps = "0 053 0 0 056 3 ";
        const string Ground = "6,- 6,- | 6,- 3- | 5,- 5,- | 6,--- | 6,- 6,- | 1- 5,- | 2- 2- | 6,---";
        const string Answers = "5,--- | 5,--- | 6,--- | 1--- | 6,--- | 5,--- | 6,--- | 5,--- | 1--- | 6,--- | 2--- | 6,--- | 6,--- | 1--- | 5,--- | 6,---";
        const string Song =
            "3' 2'_ 1'_ 2'-* | 1'_ 2'_ 6_ 1'_ 5-* | 6_ 5_ 3_ 5_ 6_ 1'_ 2' | 3'---* | 3' 5'_ 3'_ 2'-* | 1' 2'_ 1'_ 6-* | 5_ 6_ 1'_ 2'_ 1'_ 6_ 5 | 6---*";
        var piece = new Piece(tonic: 146.83, tempo: 104, bars: 72, seed: 8)
            .Play(Voices.Pipa, 4, "6 1'_ 2'_ 3'-* | 2'_ 3'_ 1'_ 2'_ 6-* | 5 6_ 1'_ 2' 5 | 6---*", 0.5, -0.25, octave: 1)
            .Play(Voices.Pipa, 8, Song, 0.5, -0.25, octave: 1)
            .Play(Voices.Xiao, 16, "6--- | 1'- 2'- | 3'--- | 2'- 1'- | 6--- | 5- 3- | 2- 5- | 6---", 0.3, 0.2, octave: 1)
            .Play(Voices.Pipa, 24,
                "6 1'_ 2'_ 3'-* | 2'_ 3'_ 1'_ 2'_ 6-* | 5 6_ 1'_ 2' 3' | 6---* | 3'_ 2'_ 1'_ 6_ 5-* | 6_ 1'_ 6_ 5_ 3-* | 2_ 3_ 5_ 6_ 1'_ 6_ 5 | 6-- 0",
                0.5, -0.25, octave: 1)
            .Play(Voices.Xiao, 28, "3'-- 2' | 1'-- 6 | 5- 1'- | 6-- 0", 0.2, 0.2, octave: 1)
            .Play(Voices.Guqin, 32, "6,- 3~ 2 | 1- 2- | 3--~ 5 | 6--- | 5- 3 2~ | 1- 6,- | 5,- 1- | 6,---", 0.5)
            .Play(Voices.Zheng, 40,
                "5 6_ 1'_ 2'- | 1'_ 6_ 5_ 3_ 5- | 6 1' 2'_ 3'_ 2' | 1'--- | 3' 2'_ 1'_ 2'- | 1'_ 2'_ 1'_ 6_ 5- | 3_ 5_ 6 1' 6 | 5---", 0.55, -0.25, octave: 1)
            .Play(Voices.Xiao, 48, "5- 6- | 1'--- | 2'- 6- | 6--- | 3'- 2'- | 1'- 6- | 5- 3- | 6---", 0.3, 0.2, octave: 1)
            .Play(Voices.Pipa, 56, Song, 0.5, -0.25, octave: 1)
            .Play(Voices.Guqin, 64, "6,--- | 3--~ 2 | 1--- | 6,--- | 5,--- | 1--~ 2 | 3--- | 6,---", 0.4)
            .Play(Voices.Guqin, 16, "6,- 6,- | 5,- 5,- | 6,- 3- | 5,--- | 6,- 6,- | 3- 3- | 2- 2- | 6,---", 0.36)
            .Play(Voices.Guqin, 40, string.Join(" | ", Answers.Split(" | ").Select(static root => $"{root[..^2]} {root[..^2]}")), 0.36)
            .Accompany(Voices.Zheng, 16, "6,--- | 5,--- | 6,--- | 5,--- | 6,--- | 3,--- | 2,--- | 6,---", "0 3 5 6 8 6 5 3 ", 0.3, 0.3)
            .Accompany(Voices.Zheng, 40, Answers, "0 3 5 6 8 6 5 3 ", 0.26, 0.35)
            .Strike(() => Percussion.Drum(140, 0.09), 4, 12, "    x  x    X xx", 0.11, 0.25)
            .Strike(() => Percussion.Drum(140, 0.09), 24, 8, "    x  x    X xx", 0.11, 0.25)
            .Strike(() => Percussion.Woodblock(900), 8, 16, "  x   x   x   x ", 0.3, -0.4)
            .Strike(() => Percussion.Gong(110), 0, 1, "x", 0.12)
            .Strike(() => Percussion.Gong(110), 24, 1, "x", 0.12);
        foreach (var loud in new[] { 0, 8, 24, 56 })
            piece.Accompany(Voices.Pipa, loud, Chords, Steps, 0.22, 0.3)
                .Play(Voices.Guqin, loud, Ground, 0.36)
                .Strike(() => Percussion.Drum(110, 0.16), loud, 8, "X     x x   x   ", 0.25);
        foreach (var calm in new[] { 16, 40, 48 })
            piece.Strike(() => Percussion.Drum(110, 0.16), calm, 8, "X         x     ", 0.16);
        for (var section = 0; section < 72; section += 8)
            piece.Strike(Percussion.SmallGong, section, 1, "X", 0.25, 0.15);
        return piece.Finish(room: 0.45, level: Level);
    }
}
