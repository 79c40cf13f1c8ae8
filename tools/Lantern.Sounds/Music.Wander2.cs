/*
 * Builds a piece of 80 bars as one chain on a Track that ends in the Mix, about 267 seconds at
 * tempo 72. The melody and its refrain, eight bars each, sound three times, from bars 4, 20 and
 * 60, and AccompanyWander2 puts the same 16 bars of bass and lute under each. Bars 36 to 51 hold
 * the second melody and are added between two ChangeTonic calls, which raise the tonic by a fourth
 * and restore it. Calls to AccompanyWander2 have to stay outside that pair, or they would sound in
 * the wrong key.
 */
namespace Lantern.Sounds;

static partial class Music
{
    /// <summary>
    /// Played by the zither from bar 4 and by the flute from bar 20. The zither version from bar 60
    /// is a separate text that differs in bars 1, 3 and 5, where the two eighth notes of the last
    /// beat become four sixteenths: "6_ 5_" turns into "6= 1'= 6= 5=", still one beat. A change
    /// here doesn't reach it. The long notes in bars 4 and 8 leave room for the short flute answers
    /// in bars 7 and 11 of the piece.
    /// </summary>
    const string Wander2Melody =
        "5. 6_ 1' 6_ 5_ | 3-- 2_ 3_ | 5. 3_ 2 1_ 2_ | 3--- | 5. 6_ 1' 2'_ 1'_ | 6-- 5_ 6_ | 5_ 3_ 2_ 3_ 5_ 3_ 2 | 1---";
    /// <summary>
    /// Always starts eight bars after the melody, at bars 12, 28 and 68, because AccompanyWander2
    /// places the refrain's harmony at bar + 8. The last time zither and flute play it together.
    /// Its fourth bar is a held note, under which the flute answers in bar 15.
    /// </summary>
    const string Wander2Refrain =
        "6. 1'_ 2' 1'_ 6_ | 5-- 3_ 5_ | 6_ 5_ 3 2. 3_ | 5--- | 3'. 2'_ 1' 6_ 1'_ | 2'-- 1'_ 6_ | 5_ 6_ 1'_ 6_ 5_ 3_ 2 | 1-- 0";

    /// <summary>
    /// wander-2.ogg, which alternates with wander.ogg: zither and flute play a melody in turn, the lute plays a second one, and after a calm
    /// section zither and flute repeat the first.
    /// </summary>
    static Mix Wander2() => new Track(tonic: 195.77, tempo: 72, bars: 80, seed: 34)
        .Play(Voices.Zheng, 0, "5,_ 6,_ 1_ 2_ 5- | 0- 3_ 5_ 6 | 1'--- | 0 6_ 1'_ 6_ 5_ 3", 0.75, -0.15, octave: 1)
        .Play(Voices.Guqin, 0, "5,--- | 5,- 2,- | 1,--- | 1,- 5,-", 0.48)
        .Accompany(Voices.Pipa, 0, "5,--- | 5,--- | 1--- | 1---", SwayingPattern, 0.33, 0.3)
        .AccompanyWander2(4)
        .Play(Voices.Zheng, 4, Wander2Melody, 0.78, -0.15, octave: 1)
        .Play(Voices.Zheng, 12, Wander2Refrain, 0.78, -0.15, octave: 1)
        .Play(Voices.Xiao, 7, "0 5_ 6_ 5- | 0--- | 0--- | 0--- | 0 3'_ 2'_ 1'- | 0--- | 0--- | 0--- | 0 1'_ 2'_ 3'-", 0.17, 0.25, octave: 1)
        .AccompanyWander2(20)
        .Play(Voices.Xiao, 20, Wander2Melody, 0.26, 0.2, octave: 1)
        .Play(Voices.Xiao, 28, Wander2Refrain, 0.26, 0.2, octave: 1)
        .Play(Voices.Zheng, 20,
            "0- 3_ 5_ 3 | 0 1'_ 6_ 5- | 0- 5_ 3_ 2 | 0 5_ 6_ 1'_ 2'_ 3' | 0- 3_ 5_ 3 | 0 1'_ 2'_ 1'- | 0- 5_ 3_ 2 | 0 5,_ 6,_ 1_ 2_ 3",
            0.42, -0.15, octave: 1)
        .Play(Voices.Zheng, 28,
            "0- 2'_ 1'_ 6 | 0 1'_ 6_ 5- | 0- 2_ 3_ 5 | 0 5_ 6_ 1'_ 2'_ 3' | 0- 1'_ 2'_ 3' | 0 6_ 1'_ 2'- | 5_ 6_ 1'_ 6_ 5_ 3_ 2 | 1--~ 0",
            0.42, -0.15, octave: 1)
        .ChangeTonic(261.03)
        .Play(Voices.Pipa, 36,
            "1'_ 1'_ 6_ 1'_ 2' 5 | 3_ 5_ 6_ 5_ 3- | 0--- | 0--- | 1'_ 1'_ 6_ 1'_ 2' 3' | 2'_ 1'_ 6_ 1'_ 2'- | 0--- | 0---", 0.55, -0.2)
        .Play(Voices.Pipa, 44,
            "6_ 6_ 5_ 6_ 1' 3 | 5_ 6_ 5_ 3_ 2- | 0--- | 0--- | 2'_ 2'_ 1'_ 2'_ 3' 6 | 1'_ 6_ 5_ 3_ 5- | 6- 5_ 3_ 2 | 5---*", 0.55, -0.2)
        .Play(Voices.Xiao, 38, "3'- 2'_ 1'_ 6 | 5--- | 0--- | 0--- | 5'- 3'_ 2'_ 1' | 6---", 0.28, 0.2)
        .Play(Voices.Xiao, 46, "3- 5 6 | 1'--- | 0--- | 0--- | 6- 5_ 3_ 2 | 5---", 0.28, 0.2)
        .Play(Voices.Guqin, 36, "1,- 5,,- | 6,,--- | 1,- 5,,- | 1,--- | 1,- 5,,- | 2,- 5,,- | 1,- 6,,- | 2,---", 0.38)
        .Play(Voices.Guqin, 44, "6,,--- | 5,,--- | 6,,- 1,- | 6,,--- | 2,- 6,,- | 1,- 5,,- | 2,- 5,,- | 5,,---", 0.38)
        .Accompany(Voices.Zheng, 36, "1,--- | 6,,--- | 1,--- | 1,--- | 1,--- | 2,--- | 1,--- | 2,---", "0 535 3 ", 0.3, 0.3)
        .Accompany(Voices.Zheng, 44, "6,,--- | 5,,--- | 6,,--- | 6,,--- | 2,--- | 1,--- | 2,--- | 5,,---", "0 535 3 ", 0.3, 0.3)
        .ChangeTonic(195.77)
        .Play(Voices.Guqin, 52, "3--~ 2 | 1- 6,- | 1- 3 2 | 5--- | 6-- 5 | 3- 2- | 2--~ 5, | 1---", 0.7, -0.1)
        .Accompany(Voices.Zheng, 52, "1,--- | 6,--- | 1,--- | 5,--- | 2,--- | 6,--- | 5,--- | 1,---", "0   5 3 ", 0.4, 0.3)
        .Play(Voices.Xiao, 55, "0- 5 6 | 2'-- 0 | 0--- | 0--- | 0 5_ 6_ 1'-", 0.14, 0.4, octave: 1)
        .AccompanyWander2(60)
        .Play(Voices.Zheng, 60,
            "5. 6_ 1' 6= 1'= 6= 5= | 3-- 2_ 3_ | 5. 3_ 2 1= 2= 3= 2= | 3--- | 5. 6_ 1' 2'= 3'= 2'= 1'= | 6-- 5_ 6_ | 5_ 3_ 2_ 3_ 5_ 3_ 2 | 1---",
            0.6, -0.15, octave: 1)
        .Play(Voices.Xiao, 60, "1'--- | 6- 5- | 2- 5- | 3--- | 1'--- | 2'--- | 5- 2- | 1-- 0", 0.18, 0.25, octave: 1)
        .Play(Voices.Zheng, 68, Wander2Refrain, 0.55, -0.15, octave: 1)
        .Play(Voices.Xiao, 68, Wander2Refrain, 0.24, 0.2, octave: 1)
        .Play(Voices.Zheng, 76, "6_ 5_ 3_ 5_ 6- | 5_ 3_ 2_ 3_ 5- | 2'_ 3'_ 2'_ 6_ 5- | 2---", 0.75, -0.15, octave: 1)
        .Play(Voices.Xiao, 77, "0- 5'- | 6'- 2'- | 5'-- 0", 0.14, 0.3)
        .Play(Voices.Guqin, 76, "6,--- | 3,--- | 2,--- | 5,---", 0.5)
        .Accompany(Voices.Pipa, 76, "6,--- | 3--- | 2--- | 5,---", SwayingPattern, 0.33, 0.3)
        .PlayPercussion(() => Percussion.Woodblock(760), 20, 16, "      x     x   ", 0.28, 0.4)
        .PlayPercussion(() => Percussion.Woodblock(760), 60, 16, "      x     x   ", 0.28, 0.4)
        .PlayPercussion(() => Percussion.Drum(92, 0.2), 36, 16, "X     x   x     ", 0.14)
        .PlayPercussion(() => Percussion.Drum(92, 0.2), 60, 16, "X     x   x     ", 0.14)
        .Finish(roomSize: 0.6, loudness: Loudness);

    /// <summary>
    /// Shared by AccompanyWander2 and by the opening and closing four bars of Wander2, so it has to
    /// be a member of the class; an expression body couldn't declare a local constant anyway. It
    /// has eight steps, four digits and four blanks, and the blank at the end is one of them.
    /// </summary>
    const string SwayingPattern = "0  35 3 ";

    /// <summary>Accompanies <see cref="Wander2Melody"/> and <see cref="Wander2Refrain"/> with a moving bass and a swaying lute.</summary>
    static Track AccompanyWander2(this Track track, int bar) => track
        .Play(Voices.Guqin, bar, "1,--- | 6,--- | 5,- 2,- | 1,- 5,- | 1,--- | 2,--- | 5,- 2,- | 1,---", 0.42)
        .Play(Voices.Guqin, bar + 8, "6,- 2,- | 3,--- | 2,--- | 5,--- | 6,- 1,- | 2,- 5,- | 1,- 5,- | 1,---", 0.42)
        .Accompany(Voices.Pipa, bar, "1--- | 6,--- | 5,--- | 1--- | 1--- | 2--- | 5,--- | 1---", SwayingPattern, 0.33, 0.3)
        .Accompany(Voices.Pipa, bar + 8, "6,--- | 3--- | 2--- | 5,--- | 6,--- | 2--- | 5,--- | 1---", SwayingPattern, 0.33, 0.3);
}
