namespace Lantern.Sounds;

static class Music
{
    public static readonly Recipe[] All = [new("title", Title), new("wander", Wander), new("battle", Battle)];

    /// <summary>Evening, before the lamp is lit: a zither alone, then a flute above it.</summary>
    static Mix Title() => new Piece(tonic: 174.61, tempo: 60, bars: 18, seed: 11)
        .Play(Voices.Guqin, 0, "5,- 1 2 | 3--~ 2_ 1_ | 2- 6,- | 5,--- | 5,- 1 2 | 3- 5-~ | 3_ 2_ 1 2 6,_ 1_ | 1---", 0.72, -0.1)
        .Play(Voices.Xiao, 8, "5'- 6' 5' | 3'- 2' 1' | 2'_ 3'_ 5' 6'- | 5'-- 0", 0.4, 0.25)
        .Play(Voices.Guqin, 12, "1- 6, 1 | 5,- 3 2~ | 3_ 5_ 2 1 6, | 1---", 0.7, -0.1)
        .Play(Voices.Xiao, 12, "0--- | 3'- 2' 1' | 6- 5- | 1'---", 0.22, 0.25)
        .Play(Voices.Zheng, 3, "0 5_ 6_ 1'_ 2'_ 5'", 0.45, 0.3)
        .Accompany(Voices.Zheng, 4, "1--- | 6,--- | 5,--- | 1--- | 1--- | 6,--- | 2--- | 5,--- | 6,--- | 1--- | 5,--- | 1---", "035653 3", 0.62, 0.3)
        .Play(Voices.Guqin, 0, "1,--- | 1,--- | 5,,--- | 5,,--- | 1,--- | 6,,--- | 5,,--- | 1,--- | 1,--- | 6,,--- | 2,--- | 5,,--- | 6,,--- | 1,--- | 5,,--- | 1,--- | 1,--- | 5,,---", 0.45)
        .Play(Voices.Zheng, 16, "5_ 6_ 1'_ 2'_ 3'- | 2'_ 1'_ 6_ 5_ 5-", 0.8, 0.3)
        .Finish(room: 0.75, level: -25);

    /// <summary>A road with hills: lute and flute take turns, the zither walks along.</summary>
    static Mix Wander() => new Piece(tonic: 196, tempo: 84, bars: 24, seed: 5)
        .Play(Voices.Pipa, 0, "3_ 5_ 6_ 5_ 3- | 2_ 3_ 5_ 3_ 2- | 1_ 2_ 3_ 5_ 2_ 3_ 1 | 6,-- 0 | 3_ 5_ 6_ 1'_ 6- | 5_ 6_ 5_ 3_ 2- | 3_ 5_ 3_ 2_ 1_ 2_ 6, | 5,-- 0", 0.62, -0.2)
        .Play(Voices.Xiao, 8, "1'- 6 1' | 5- 3 5 | 6_ 5_ 3 2 3 | 5-- 0 | 1' 6_ 5_ 6- | 3 5_ 3_ 2- | 1 2_ 3_ 2_ 1_ 6, | 1-- 0", 0.27, 0.2)
        .Play(Voices.Pipa, 12, "0--- | 0- 6_ 5_ 3_ 2_ | 0--- | 0 1_ 2_ 3_ 5_ 6", 0.36, -0.2)
        .Play(Voices.Zheng, 16, "3_ 5_ 6_ 5_ 3-~ | 2_ 3_ 5_ 3_ 2- | 1_ 2_ 3_ 5_ 2_ 3_ 1 | 6,-- 0 | 6_ 1'_ 2'_ 1'_ 6- | 5_ 6_ 1'_ 6_ 5- | 3_ 5_ 2_ 3_ 1_ 2_ 6,_ 1_ | 1-- 0", 0.55, -0.1)
        .Play(Voices.Xiao, 20, "6-- 5 | 3-- 2 | 1- 2- | 3-- 0", 0.17, 0.25)
        .Accompany(Voices.Zheng, 0, "1,--- | 5,,--- | 1,--- | 6,,--- | 1,--- | 5,,--- | 6,,--- | 5,,--- | 1,--- | 1,--- | 6,,--- | 5,,--- | 6,,--- | 2,--- | 5,,--- | 1,--- | 1,--- | 5,,--- | 1,--- | 6,,--- | 6,,--- | 5,,--- | 5,,--- | 1,---", "0 5 3 6 ", 0.4, 0.3)
        .Strike(() => Percussion.Woodblock(620), 0, 24, "    x     x x   ", 0.07, 0.4)
        .Strike(() => Percussion.Drum(92, 0.2), 8, 16, "X         x     ", 0.16)
        .Finish(room: 0.6, level: -25);

    /// <summary>Drums behind the screen: never loud, always on the move.</summary>
    static Mix Battle() => new Piece(tonic: 146.83, tempo: 112, bars: 32, seed: 8)
        .Accompany(Voices.Pipa, 0, string.Join('|', Enumerable.Repeat("6,--- | 6,--- | 5,--- | 6,--- | 6,--- | 1--- | 2--- | 6,---", 2)), "0 053 0 0 056 3 ", 0.3, 0.3)
        .Accompany(Voices.Zheng, 16, "6,--- | 5,--- | 6,--- | 5,--- | 6,--- | 3,--- | 2,--- | 6,---", "0 3 5 6 8 6 5 3 ", 0.3, 0.3)
        .Accompany(Voices.Pipa, 24, "6,--- | 6,--- | 5,--- | 6,--- | 6,--- | 1--- | 2--- | 6,---", "0 053 0 0 056 3 ", 0.3, 0.3)
        .Play(Voices.Guqin, 0, string.Join('|', Enumerable.Repeat("6,,- 6,,- | 6,,- 3,- | 5,,- 5,,- | 6,,--- | 6,,- 6,,- | 1,- 5,,- | 2,- 2,- | 6,,---", 4)), 0.5)
        .Play(Voices.Pipa, 4, "6 1'_ 2'_ 3'-* | 2'_ 3'_ 1'_ 2'_ 6-* | 5 6_ 1'_ 2' 5 | 6---*", 0.42, -0.25)
        .Play(Voices.Pipa, 8, "3' 2'_ 1'_ 2'-* | 1'_ 2'_ 6_ 1'_ 5-* | 6_ 5_ 3_ 5_ 6_ 1'_ 2' | 3'---* | 3' 5'_ 3'_ 2'-* | 1' 2'_ 1'_ 6-* | 5_ 6_ 1'_ 2'_ 1'_ 6_ 5 | 6---*", 0.42, -0.25)
        .Play(Voices.Xiao, 16, "6--- | 1'- 2'- | 3'--- | 2'- 1'- | 6--- | 5- 3- | 2- 5- | 6---", 0.22, 0.2)
        .Play(Voices.Pipa, 24, "6 1'_ 2'_ 3'-* | 2'_ 3'_ 1'_ 2'_ 6-* | 5 6_ 1'_ 2' 3' | 6---* | 3'_ 2'_ 1'_ 6_ 5-* | 6_ 1'_ 6_ 5_ 3-* | 2_ 3_ 5_ 6_ 1'_ 6_ 5 | 6-- 0", 0.4, -0.25)
        .Play(Voices.Xiao, 28, "3'-- 2' | 1'-- 6 | 5- 1'- | 6-- 0", 0.15, 0.2)
        .Strike(() => Percussion.Drum(82, 0.22), 0, 16, "X     x x   x   ", 0.4)
        .Strike(() => Percussion.Drum(82, 0.22), 16, 8, "X         x     ", 0.25)
        .Strike(() => Percussion.Drum(82, 0.22), 24, 8, "X     x x   x   ", 0.4)
        .Strike(() => Percussion.Drum(140, 0.09), 4, 12, "    x  x    X xx", 0.17, 0.25)
        .Strike(() => Percussion.Drum(140, 0.09), 24, 8, "    x  x    X xx", 0.17, 0.25)
        .Strike(() => Percussion.Woodblock(700), 8, 16, "  x   x   x   x ", 0.05, -0.4)
        .Strike(() => Percussion.Gong(110), 0, 1, "x", 0.12)
        .Strike(() => Percussion.Gong(110), 24, 1, "x", 0.12)
        .Finish(room: 0.45, level: -24);
}
