namespace Lantern.Sounds;

static partial class Music
{
    /// <summary>Dark places, for five minutes: few tones, long echoes, and somebody who walks through them with a light.</summary>
    static Mix Night() => new Piece(tonic: 196, tempo: 66, bars: 84, seed: 21)
        .Play(Voices.Guqin, 0, "6,,- 1, 2, | 3,--~ 2, | 1,- 6,,- | 6,,--- | 3,- 5,- | 6,--~ 5, | 3,_ 2,_ 1, 2,- | 6,,---", 0.55, -0.1)
        .Play(Voices.Xiao, 8, "6,- 1 2 | 3-- 2_ 1_ | 2- 1 2 | 6,--- | 3- 5 6 | 5_ 3_ 2 3- | 2_ 1_ 2 1 6, | 6,-- 0", 0.3, 0.2, octave: 1)
        .Play(Voices.Zheng, 16, "0 3_ 5_ 6- | 5_ 3_ 2- 0 | 0 2_ 3_ 5- | 3--- | 0 6_ 1'_ 2'- | 1'_ 6_ 5- 0 | 3_ 2_ 1_ 2_ 3- | 6,--~ 0", 0.85, 0.25, octave: 1)
        .Play(Voices.Xiao, 28, "3--- | 2- 3 5 | 6--- | 5-- 3 | 2- 1- | 2_ 3_ 2 1- | 6,--- | 6,-- 0", 0.28, 0.2, octave: 1)
        .Play(Voices.Guqin, 24, "6,,- 1,- | 2,-- 3, | 5,--~ 3, | 6,,---", 0.5, -0.1)
        .Play(Voices.Guqin, 36, "6,,--- | 5,,- 6,,- | 3,--~ 2, | 1,--- | 2,- 3,- | 2,--~ 1, | 6,,--- | 6,,---", 0.55, -0.1)
        .Play(Voices.Zheng, 36, "0 6,_ 1_ 3- | 0--- | 0- 5_ 3_ 2 | 3--- | 0 2_ 3_ 5- | 0--- | 0- 3_ 2_ 1 | 6,---", 0.7, 0.25, octave: 1)
        .Accompany(Voices.Zheng, 8,
            "6,--- | 6,--- | 2--- | 6,--- | 3--- | 6,--- | 2--- | 6,--- | 6,--- | 2--- | 5,--- | 3--- | 2--- | 5,--- | 1--- | 6,---", "0 5 6 3 ", 0.34, 0.3)
        .Accompany(Voices.Zheng, 28, "6,--- | 5,--- | 6,--- | 5,--- | 5,--- | 1--- | 6,--- | 6,---", "0 5 6 3 ", 0.34, 0.3)
        .Play(Voices.Guqin, 44, "6,- 5, 6, | 1,-- 2, | 3,-~ 2, 1, | 6,,--- | 3,- 5, 6, | 5,--~ 3, | 2,- 3,- | 6,,---", 0.55, -0.1)
        .Play(Voices.Xiao, 46, "0- 6,- | 1-- 0 | 0--- | 0- 3- | 2-- 0", 0.14, 0.4, octave: 1)
        .Play(Voices.Zheng, 52, "6_ 5_ 3- 0 | 0 3_ 5_ 6- | 1'- 6_ 5_ 3 | 5--- | 0 6_ 5_ 3- | 2_ 3_ 5- 0 | 3_ 2_ 1- 2 | 6,--~ 0", 0.85, 0.25, octave: 1)
        .Play(Voices.Xiao, 60, "6,-- 1 | 2- 3- | 5-- 3 | 2--- | 1- 2 3 | 2- 1 6, | 5,_ 6,_ 1 6,- | 6,-- 0", 0.3, 0.2, octave: 1)
        .Play(Voices.Guqin, 68, "6,,--- | 3,--~ 2, | 5,,--- | 1,--- | 6,,--- | 3,--- | 2,--~ 1, | 6,,---", 0.6, -0.1)
        .Play(Voices.Zheng, 68, "0- 6,_ 1_ 2 | 3--- | 0- 5,_ 6,_ 1 | 6,--- | 0- 3_ 5_ 6 | 5--- | 0- 2_ 3_ 1 | 6,---", 0.7, 0.25, octave: 1)
        .Play(Voices.Guqin, 76, "6,,- 1, 2, | 3,--~ 2, | 1,- 6,,- | 6,,--- | 2,- 3,- | 5,--~ 3, | 2,_ 1,_ 6,, 1,- | 6,,---", 0.55, -0.1)
        .Play(Voices.Xiao, 78, "6,--- | 5,-- 0 | 0--- | 3- 2- | 1--- | 6,-- 0", 0.17, 0.3, octave: 1)
        .Accompany(Voices.Zheng, 52, "6,--- | 3--- | 6,--- | 5,--- | 6,--- | 2--- | 1--- | 6,---", "0 5 3 6 ", 0.34, 0.3)
        .Accompany(Voices.Zheng, 60, "6,--- | 2--- | 5,--- | 2--- | 1--- | 6,--- | 5,--- | 6,---", "0 5 6 3 ", 0.34, 0.3)
        .Strike(() => Percussion.Drum(110, 0.2), 8, 16, "X          x    ", 0.14)
        .Strike(() => Percussion.Drum(110, 0.2), 52, 16, "X          x    ", 0.14)
        .Strike(() => Percussion.Woodblock(900), 24, 12, "X           x x ", 0.3, 0.35)   // The night watchman's clapper.
        .Strike(() => Percussion.Woodblock(900), 68, 8, "X           x x ", 0.3, 0.35)
        .Finish(room: 0.8, level: Level);
}
