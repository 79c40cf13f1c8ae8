/*
 * Builds a calm piece of 108 bars as one chain on a Track that ends in the Mix, about 309 seconds
 * at tempo 84. The melodies come first, then the zither accompaniment section by section, then the
 * percussion. PlayInterlude is an extension method that returns the track, so it fits into the
 * chain; it adds its own accompaniment at bars 24 and 92. The percussion leaves out exactly those
 * eight bars each time, and also bars 60 to 71, so moving an interlude means moving the starts and
 * counts of the percussion too. The tonic stays the same throughout.
 */
namespace Lantern.Sounds;

static partial class Music
{
    /// <summary>Accompaniment patterns, as in <see cref="Track.Accompany"/>.</summary>
    const string Steady = "0 5 3 6 ", Rising = "0 3 5 8 ";
    /// <summary>
    /// The lute plays these eight bars at the start and again from bar 84, where a flute line of
    /// long notes joins it. Each bar must add up to four beats: "1_ 2_ 3_ 5_ 2_ 3_ 1" is six halves
    /// and a whole, and the 0 in "6,-- 0" is a rest of one beat. The harmony isn't stored with the
    /// melody: the zither roots "1,--- | 5,,--- | 1,--- | 6,,--- ..." are written out in the
    /// Accompany calls for bars 0 and 84, so a change to the melody that needs other roots has to
    /// be made in both.
    /// </summary>
    const string WanderMelody =
        "3_ 5_ 6_ 5_ 3- | 2_ 3_ 5_ 3_ 2- | 1_ 2_ 3_ 5_ 2_ 3_ 1 | 6,-- 0 | 3_ 5_ 6_ 1'_ 6- | 5_ 6_ 5_ 3_ 2- | 3_ 5_ 3_ 2_ 1_ 2_ 6, | 5,-- 0";

    /// <summary>
    /// wander.ogg, which alternates with wander-2.ogg: lute and flute alternate over a steady zither, with two quiet sections. Long, because
    /// players can hear it for hours.
    /// </summary>
    static Mix Wander() => new Track(tonic: 293.66, tempo: 84, bars: 108, seed: 5)
        .Play(Voices.Pipa, 0, WanderMelody, 0.62, -0.2)
        .Play(Voices.Xiao, 8, "1'- 6 1' | 5- 3 5 | 6_ 5_ 3 2 3 | 5-- 0 | 1' 6_ 5_ 6- | 3 5_ 3_ 2- | 1 2_ 3_ 2_ 1_ 2 | 1-- 0", 0.27, 0.2)
        .Play(Voices.Pipa, 12, "0--- | 0- 6_ 5_ 3_ 2_ | 0--- | 0 1_ 2_ 3_ 5_ 6", 0.36, -0.2)
        .Play(Voices.Zheng, 16,
            "3_ 5_ 6_ 5_ 3-~ | 2_ 3_ 5_ 3_ 2- | 1_ 2_ 3_ 5_ 2_ 3_ 1 | 6,-- 0 | 6_ 1'_ 2'_ 1'_ 6- | 5_ 6_ 1'_ 6_ 5- | 3_ 5_ 2_ 3_ 1_ 2_ 6,_ 1_ | 1-- 0",
            0.55, -0.1)
        .Play(Voices.Xiao, 20, "6--- | 3-- 2 | 1- 2- | 3-- 0", 0.17, 0.25)
        .PlayInterlude(24)
        .Play(Voices.Xiao, 32, "3- 5 6 | 1'-- 6 | 5- 6 3 | 5--- | 6- 1' 2' | 3'-- 2' | 1'_ 2'_ 6 5- | 6-- 0", 0.27, 0.2)
        .Play(Voices.Pipa, 32,
            "0--- | 0- 3_ 2_ 1 | 0--- | 0 5_ 6_ 1'_ 6_ 5 | 0--- | 0- 5_ 3_ 2 | 0--- | 0 3_ 5_ 6_ 5_ 3", 0.4, -0.2)
        .Play(Voices.Pipa, 40, "1' 6_ 5_ 6- | 5 3_ 2_ 3- | 2_ 3_ 5 6_ 5_ 3 | 2--- | 3 5_ 6_ 1'- | 2' 1'_ 6_ 5- | 6_ 5_ 3_ 5_ 2_ 3_ 1 | 1-- 0", 0.6, -0.2)
        .Play(Voices.Pipa, 48,
            "5_ 5_ 6_ 5_ 3_ 5_ 6 | 1'_ 1'_ 2'_ 1'_ 6_ 5_ 6 | 5_ 3_ 5_ 6_ 5_ 3_ 2 | 3_ 5_ 2_ 3_ 1- | 5_ 5_ 6_ 5_ 3_ 5_ 6 | 1'_ 2'_ 3'_ 2'_ 1'_ 6_ 1' | 6_ 5_ 3_ 2_ 3_ 5_ 6 | 5-- 0",
            0.55, -0.2)
        .Play(Voices.Xiao, 52, "3'--- | 1'--- | 6--- | 5-- 0", 0.17, 0.25)
        .Play(Voices.Xiao, 56, "6-- 5 | 3- 5 6 | 1'- 6 5 | 3--- | 2- 3 5 | 6- 5 3 | 2_ 3_ 5_ 3_ 2- | 3-- 0", 0.27, 0.2)
        .Play(Voices.Guqin, 56, "6,,--- | 1,--- | 6,,--- | 3,--~ 2, | 2,--- | 3,--- | 5,,--- | 6,,---", 0.5, -0.1)
        .Play(Voices.Zheng, 64, "0 6_ 1'_ 2'- | 0 3'_ 2'_ 1'- | 0 6_ 5_ 6- | 5---~ | 0 3_ 5_ 6- | 0 1'_ 6_ 5- | 0 3_ 2_ 3- | 1---~", 1, 0.1)
        .Play(Voices.Pipa, 72, "3_ 5_ 6 1'- | 6_ 5_ 3 5- | 0--- | 0--- | 2_ 3_ 5 6- | 5_ 3_ 2 3- | 0--- | 0--- | 6_ 1'_ 2' 3'- | 2'_ 1'_ 6 1'-", 0.58, -0.2)
        .Play(Voices.Xiao, 74, "1'- 6 5 | 6-- 0 | 0--- | 0--- | 5- 3 2 | 1-- 0 | 0--- | 0--- | 3'- 2' 1' | 6-- 0", 0.27, 0.2)
        .Play(Voices.Pipa, 84, WanderMelody, 0.6, -0.2)
        .Play(Voices.Xiao, 84, "1'--- | 5--- | 3- 5- | 6--- | 1'--- | 2'--- | 1'- 6- | 5-- 0", 0.17, 0.25)
        .PlayInterlude(92)
        .Play(Voices.Zheng, 100,
            "5_ 6_ 1'_ 2'_ 3'- | 2'_ 1'_ 6_ 5_ 6- | 5_ 3_ 2_ 3_ 5- | 3---~ | 3_ 5_ 6_ 1'_ 2'- | 1'_ 6_ 5_ 3_ 5- | 2_ 3_ 5_ 3_ 2- | 1-- 0", 0.55, -0.1)
        .Accompany(Voices.Zheng, 0, "1,--- | 5,,--- | 1,--- | 6,,--- | 1,--- | 5,,--- | 6,,--- | 5,,---", Steady, 0.4, 0.3)
        .Accompany(Voices.Zheng, 8, "1,--- | 1,--- | 6,,--- | 5,,--- | 6,,--- | 2,--- | 5,,--- | 1,---", Steady, 0.4, 0.3)
        .Accompany(Voices.Zheng, 16, "1,--- | 5,,--- | 1,--- | 6,,--- | 6,,--- | 5,,--- | 5,,--- | 1,---", Steady, 0.4, 0.3)
        .Accompany(Voices.Zheng, 32, "1,--- | 1,--- | 5,,--- | 5,,--- | 6,,--- | 1,--- | 5,,--- | 6,,---", Steady, 0.38, 0.3)
        .Accompany(Voices.Zheng, 40, "6,,--- | 1,--- | 5,,--- | 2,--- | 1,--- | 5,,--- | 6,,--- | 1,---", Rising, 0.36, 0.3)
        .Accompany(Voices.Zheng, 48, "1,--- | 6,,--- | 5,,--- | 1,--- | 1,--- | 6,,--- | 2,--- | 5,,---", Steady, 0.36, 0.3)
        .Accompany(Voices.Zheng, 56, "6,,--- | 1,--- | 6,,--- | 3,--- | 2,--- | 6,,--- | 5,,--- | 6,,---", Rising, 0.34, 0.3)
        .Accompany(Voices.Zheng, 72, "1,--- | 5,,--- | 6,,--- | 6,,--- | 2,--- | 1,--- | 5,,--- | 1,--- | 6,,--- | 6,,--- | 1,--- | 6,,---", Rising, 0.38, 0.3)
        .Accompany(Voices.Zheng, 84, "1,--- | 5,,--- | 1,--- | 6,,--- | 1,--- | 5,,--- | 6,,--- | 5,,---", Steady, 0.38, 0.3)
        .Accompany(Voices.Zheng, 100, "1,--- | 6,,--- | 5,,--- | 1,--- | 6,,--- | 1,--- | 5,,--- | 1,---", Rising, 0.36, 0.3)
        .PlayPercussion(() => Percussion.Woodblock(900), 0, 24, "    x     x x   ", 0.3, 0.4)
        .PlayPercussion(() => Percussion.Woodblock(900), 32, 28, "    x     x x   ", 0.3, 0.4)
        .PlayPercussion(() => Percussion.Woodblock(900), 72, 20, "    x       x x ", 0.3, 0.4)
        .PlayPercussion(() => Percussion.Woodblock(900), 100, 8, "    x     x x   ", 0.3, 0.4)
        .PlayPercussion(() => Percussion.Drum(92, 0.2), 8, 16, "X         x     ", 0.16)
        .PlayPercussion(() => Percussion.Drum(92, 0.2), 40, 16, "X     x   x     ", 0.16)
        .PlayPercussion(() => Percussion.Drum(92, 0.2), 72, 20, "X         x     ", 0.16)
        .Finish(roomSize: 0.6, loudness: Loudness);

    /// <summary>A quiet section: eight bars of low strings with a distant flute.</summary>
    static Track PlayInterlude(this Track track, int bar) => track
        .Play(Voices.Guqin, bar, "5,- 6, 1 | 2--~ 1 | 6,- 5, 3, | 5,--- | 6,- 1 2 | 3- 2~ 1 | 2_ 1_ 6, 5,- | 1,---", 0.6, -0.1)
        .Play(Voices.Xiao, bar + 3, "0- 5'- | 6'-- 0 | 0--- | 0- 3'- | 2'-- 0", 0.1, 0.4)
        .Accompany(Voices.Zheng, bar, "1,--- | 5,,--- | 6,,--- | 5,,--- | 6,,--- | 1,--- | 5,,--- | 1,---", "0  5", 0.34, 0.3);
}
