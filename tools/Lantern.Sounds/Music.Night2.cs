/*
 * Builds a night piece of 72 bars in a single chain that ends in the Mix. Two melodies of eight
 * bars and their harmony of 16 are constants, because they sound from bar 8 and return from bar 48
 * with the instruments shared out differently. Between them lie a flute section and a middle
 * section in a higher key. ChangeTonic applies to the calls after it, so the parts of bars 32 to
 * 47 have to stay between its two calls.
 */
namespace Lantern.Sounds;

static partial class Music
{
    /// <summary>night-2.ogg: flowing zither, lute and bells. In the middle section, low and high strings alternate.</summary>
    static Mix Night2()
    {
        // All three have eight characters. The low and high patterns differ only in the fifth and
        // sixth steps, 5 3 against 8 6. The sparse one, for the middle section, has three digits,
        // and its blanks count as steps.
        const string LowPattern = "03565353", HighPattern = "03568653", SparsePattern = "0   5 6 ";
        // The lute plays it from bar 8 and the flute from bar 48. The ending, from bar 64, has its
        // bars 1, 2, 3, 4 and 8 written out again with rests between them, so a change here has to
        // be repeated there.
        const string FirstMelody = "3'--* 2'_ 3'_ | 1'- 6- | 2'_ 1'_ 6 5 3 | 5---* | 6- 1'_ 2'_ 1' | 6- 5 3 | 2_ 3_ 5 3 2 | 3---*";
        // Follows FirstMelody both times, from bars 16 and 56, and both times on the lute.
        const string SecondMelody = "3'--* 5'_ 3'_ | 2'--* 1' | 3'_ 2'_ 1' 6 5 | 1'---* | 6--* 5_ 6_ | 5- 3 2 | 3_ 5_ 6 5 3 | 6---*";
        // Spans both melodies: the first eight roots belong to FirstMelody, the last eight to
        // SecondMelody.
        const string Roots =
            "6,--- | 6,--- | 5,--- | 1--- | 6,--- | 1--- | 5,--- | 3--- | 1--- | 5,--- | 6,--- | 1--- | 2--- | 1--- | 3--- | 6,---";
        // The same degrees as Roots, each an octave lower: "6,---" becomes "6,,---" and "1---"
        // becomes "1,---". The two have to change together.
        const string BassLine =
            "6,,--- | 6,,--- | 5,,--- | 1,--- | 6,,--- | 1,--- | 5,,--- | 3,--- | 1,--- | 5,,--- | 6,,--- | 1,--- | 2,--- | 1,--- | 3,--- | 6,,---";
        // 72 bars of four beats last about 227 seconds at tempo 76. The middle tonic is a fourth
        // higher, 261.33 * 4/3 = 348.44. There the guqin plays from bars 32 and 40 and the zither
        // answers from 36 and 44, four bars each. The last two bars of the accompaniment have
        // their own call because their pattern differs.
        return new Track(tonic: 261.33, tempo: 76, bars: 72, seed: 55)
            .Accompany(Voices.Zheng, 0, "3,--- | 3,--- | 6,--- | 6,--- | 1--- | 5,--- | 6,--- | 6,---", HighPattern, 0.4, 0.25)
            .Play(Voices.Guqin, 0, "3,--- | 3,--- | 6,,--- | 6,,--- | 1,--- | 5,,--- | 6,,--- | 6,,---", 0.5, -0.1)
            .Play(Voices.Bell, 0, "3'--- | 0--- | 6--- | 0--- | 0--- | 0--- | 3'--- | 6---", 0.1, 0.4)
            .Play(Voices.Pipa, 8, FirstMelody, 0.5, -0.25)
            .Play(Voices.Pipa, 16, SecondMelody, 0.5, -0.25)
            .Accompany(Voices.Zheng, 8, Roots, LowPattern, 0.32, 0.25)
            .Play(Voices.Guqin, 8, BassLine, 0.42, -0.1)
            .Play(Voices.Xiao, 24, "6- 1'_ 2'_ 3' | 2'--- | 1'- 6 5 | 6--- | 5- 3_ 5_ 6 | 3--- | 2 3 5 3 | 6---", 0.3, 0.15)
            .Accompany(Voices.Zheng, 24, "6,--- | 5,--- | 1--- | 2--- | 1--- | 6,--- | 5,--- | 6,---", LowPattern, 0.32, 0.25)
            .Play(Voices.Guqin, 24, "6,,--- | 5,,--- | 1,--- | 2,--- | 1,--- | 6,,--- | 5,,--- | 6,,---", 0.42, -0.1)
            .ChangeTonic(348.44)
            .Play(Voices.Guqin, 32, "3,--~ 2, | 1,- 6,,- | 2,-- 3, | 5,---~", 0.7, -0.1)
            .Play(Voices.Zheng, 36, "0 5_ 6_ 1'- | 6_ 5_ 3- 0 | 0 3_ 5_ 6- | 5---~", 1, 0.2)
            .Play(Voices.Guqin, 40, "6,--~ 5, | 3,-- 2, | 1,--~ 2, | 6,,---", 0.7, -0.1)
            .Play(Voices.Zheng, 44, "3'-- 1' | 6--- | 2'-- 6 | 5---~", 1, 0.2)
            .Play(Voices.Xiao, 44, "0--- | 0 3_ 5_ 6- | 0--- | 0 3_ 2_ 1-", 0.16, 0.3)
            .Accompany(Voices.Zheng, 32, "6,,--- | 6,,--- | 5,,--- | 1,--- | 1,--- | 6,,--- | 6,,--- | 1,---", SparsePattern, 0.45, 0.25)
            .Accompany(Voices.Zheng, 40, "6,,--- | 1,--- | 6,,--- | 6,,--- | 1,--- | 6,,--- | 5,,--- | 5,,---", SparsePattern, 0.45, 0.25)
            .Play(Voices.Bell, 35, "3'--- | 0--- | 0--- | 0--- | 0--- | 0--- | 0--- | 0--- | 6---", 0.08, 0.4)
            .ChangeTonic(261.33)
            .Play(Voices.Xiao, 48, FirstMelody, 0.28, 0.15)
            .Play(Voices.Pipa, 48, "0--- | 0- 3_ 5_ 6 | 0--- | 0 5_ 6_ 1'- | 0--- | 0- 1'_ 6_ 5 | 0--- | 0 6_ 5_ 3-", 0.42, -0.25)
            .Play(Voices.Pipa, 56, SecondMelody, 0.5, -0.25)
            .Play(Voices.Xiao, 56, "5'--- | 2'-- 1' | 3'- 1'- | 5--- | 6--- | 5--- | 3- 5- | 6-- 0", 0.17, 0.15)
            .Accompany(Voices.Zheng, 48, Roots, HighPattern, 0.32, 0.25)
            .Play(Voices.Guqin, 48, BassLine, 0.42, -0.1)
            .Play(Voices.Pipa, 64, "3'--* 2'_ 3'_ | 1'- 6- | 0--- | 0--- | 2'_ 1'_ 6 5 3 | 5---* | 0--- | 3---*", 0.42, -0.25)
            .Play(Voices.Xiao, 66, "6-- 5 | 3--- | 0--- | 0--- | 5- 3- | 3---", 0.22, 0.15)
            .Accompany(Voices.Zheng, 64, "6,--- | 6,--- | 2--- | 1--- | 5,--- | 1---", HighPattern, 0.34, 0.25)
            .Accompany(Voices.Zheng, 70, "3,--- | 3,---", "05057505", 0.34, 0.25)
            .Play(Voices.Guqin, 64, "6,,--- | 6,,--- | 2,--- | 1,--- | 5,,--- | 1,--- | 3,--- | 3,---", 0.45, -0.1)
            .Play(Voices.Bell, 64, "6--- | 0--- | 0--- | 0--- | 0--- | 0--- | 3'--- | 0---", 0.1, 0.4)
            .PlayPercussion(() => Percussion.Drum(98, 0.22), 24, 8, "X          x    ", 0.13)
            .PlayPercussion(() => Percussion.Drum(98, 0.22), 48, 16, "X          x    ", 0.13)
            .Finish(roomSize: 0.8, loudness: Loudness);
    }
}
