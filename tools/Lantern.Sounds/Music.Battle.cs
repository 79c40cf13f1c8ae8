/*
 * Builds one battle piece of 132 bars on a Track and turns it into a Mix. Parts are written as
 * text, and each call places one from a given bar, counted from 0. A long chain adds the melodies
 * with their own accompaniments; three loops then add what recurs in the loud sections, in the
 * calm ones and every eight bars. The loops drop the track that the calls return, so they rely on
 * each call adding to the same object. Finish comes last because it returns the Mix.
 */
namespace Lantern.Sounds;

static partial class Music
{
    /// <summary>battle.ogg: quiet but steady drums, and calm sections with fewer instruments. A small gong sounds every eight bars.</summary>
    static Mix Battle()
    {
        // The roots fill eight bars, the length of a loud section. The pattern has 16 characters,
        // ten digits and six blanks, and its last blank counts: without it there would be only 15
        // steps.
        const string LuteRoots = "6,--- | 6,--- | 5,--- | 6,--- | 6,--- | 1--- | 2--- | 6,---", LutePattern = "0 053 0 0 056 3 ";
        // Each bar starts on the same degree as that bar of LuteRoots, so a change of harmony has
        // to be made in both.
        const string BassLine = "6,- 6,- | 6,- 3- | 5,- 5,- | 6,--- | 6,- 6,- | 1- 5,- | 2- 2- | 6,---";
        // Sixteen bars, for the two calm sections from bars 40 and 48. Each bar must be a single
        // degree with three dashes, because the guqin part is derived from it: cutting two
        // characters turns "5,---" into "5,-", and writing that twice gives "5,- 5,-", two half
        // notes that fill the bar.
        const string ZitherRoots = "5,--- | 5,--- | 6,--- | 1--- | 6,--- | 5,--- | 6,--- | 5,--- | 1--- | 6,--- | 2--- | 6,--- | 6,--- | 1--- | 5,--- | 6,---";
        // Starts at bars 8, 56 and 104, so a change is heard three times. Each bar must add up to
        // four beats: "3' 2'_ 1'_ 2'-*" is 1 + 0.5 + 0.5 + 2.
        const string Melody =
            "3' 2'_ 1'_ 2'-* | 1'_ 2'_ 6_ 1'_ 5-* | 6_ 5_ 3_ 5_ 6_ 1'_ 2' | 3'---* | 3' 5'_ 3'_ 2'-* | 1' 2'_ 1'_ 6-* | 5_ 6_ 1'_ 2'_ 1'_ 6_ 5 | 6---*";
        // Starts at bars 72 and 112; the second time it directly follows Melody, which ends with
        // bar 111.
        const string FastMelody =
            "6 5_ 6_ 1'-* | 2'_ 1'_ 6_ 1'_ 2'-* | 3' 2'_ 3'_ 5'_ 3'_ 2' | 3'---* | 2' 1'_ 2'_ 3'-* | 1' 6_ 1'_ 2'-* | 1'_ 6_ 5_ 3_ 5_ 6_ 1' | 6---*";
        // 132 bars of four beats are 528 beats, about 305 seconds at tempo 104. They make 16
        // sections of eight bars and a closing phrase of four, from bar 128.
        var track = new Track(tonic: 146.83, tempo: 104, bars: 132, seed: 8)
            .Play(Voices.Pipa, 4, "6 1'_ 2'_ 3'-* | 2'_ 3'_ 1'_ 2'_ 6-* | 5 6_ 1'_ 2' 5 | 6---*", 0.5, -0.25, octave: 1)
            .Play(Voices.Pipa, 8, Melody, 0.5, -0.25, octave: 1)
            .Play(Voices.Xiao, 16, "6--- | 1'- 2'- | 3'--- | 2'- 1'- | 6--- | 5- 3- | 2- 5- | 6---", 0.3, 0.2, octave: 1)
            .Play(Voices.Pipa, 24,
                "6 1'_ 2'_ 3'-* | 2'_ 3'_ 1'_ 2'_ 6-* | 5 6_ 1'_ 2' 3' | 6---* | 3'_ 2'_ 1'_ 6_ 5-* | 6_ 1'_ 6_ 5_ 3-* | 2_ 3_ 5_ 6_ 1'_ 6_ 5 | 6-- 0",
                0.5, -0.25, octave: 1)
            .Play(Voices.Xiao, 28, "3'-- 2' | 1'-- 6 | 5- 1'- | 6-- 0", 0.2, 0.2, octave: 1)
            .Play(Voices.Guqin, 32, "6,- 3~ 2 | 1- 2- | 3--~ 5 | 6--- | 5- 3 2~ | 1- 6,- | 5,- 1- | 6,---", 0.5)
            .Play(Voices.Zheng, 40,
                "5 6_ 1'_ 2'- | 1'_ 6_ 5_ 3_ 5- | 6 1' 2'_ 3'_ 2' | 1'--- | 3' 2'_ 1'_ 2'- | 1'_ 2'_ 1'_ 6_ 5- | 3_ 5_ 6 1' 6 | 5---", 0.55, -0.25, octave: 1)
            .Play(Voices.Xiao, 48, "5- 6- | 1'--- | 2'- 6- | 6--- | 3'- 2'- | 1'- 6- | 5- 3- | 6---", 0.3, 0.2, octave: 1)
            .Play(Voices.Pipa, 56, Melody, 0.5, -0.25, octave: 1)
            .Play(Voices.Guqin, 64, "6,--- | 3--~ 2 | 1--- | 6,--- | 5,--- | 1--~ 2 | 3--- | 6,---", 0.65)
            .Play(Voices.Pipa, 72, FastMelody, 0.5, -0.25, octave: 1)
            .Play(Voices.Xiao, 80, "6-- 1' | 2'--- | 3'- 2' 1' | 6--- | 5-- 6 | 1'--- | 2'- 1' 6 | 6-- 0", 0.3, 0.2, octave: 1)
            .Play(Voices.Guqin, 88, "6,- 1~ 2 | 3- 2- | 1--~ 6, | 5,--- | 3,- 5, 6, | 1- 2- | 3- 2 1 | 6,---", 0.5)
            .Play(Voices.Zheng, 96,
                "6 1'_ 6_ 5- | 3_ 5_ 6_ 1'_ 6- | 5 3_ 5_ 6- | 5--- | 3' 2'_ 1'_ 6- | 1'_ 2'_ 1'_ 6_ 5- | 3_ 2_ 3_ 5_ 6_ 5_ 3 | 6---", 0.7, -0.25, octave: 1)
            .Play(Voices.Guqin, 96, "6,- 5,- | 6,--- | 5,- 6,- | 1--- | 6,--- | 1- 5,- | 6,- 2- | 6,---", 0.42)
            .Play(Voices.Pipa, 104, Melody, 0.5, -0.25, octave: 1)
            .Play(Voices.Xiao, 104, "6--- | 1'- 5- | 6- 2'- | 3'--- | 6--- | 1'- 6- | 5- 1'- | 6-- 0", 0.16, 0.25, octave: 1)
            .Play(Voices.Pipa, 112, FastMelody, 0.5, -0.25, octave: 1)
            .Play(Voices.Xiao, 120, "3'- 2'- | 1'--- | 6- 1'- | 2'--- | 1'- 6- | 5- 3- | 5- 2- | 3---", 0.3, 0.2, octave: 1)
            .Play(Voices.Pipa, 128, "3 5_ 6_ 1'-* | 2'_ 3'_ 2'_ 1'_ 6-* | 5_ 6_ 5_ 3_ 2 5 | 6---*", 0.5, -0.25, octave: 1)
            .Play(Voices.Guqin, 16, "6,- 6,- | 5,- 5,- | 6,- 3- | 5,--- | 6,- 6,- | 3- 3- | 2- 2- | 6,---", 0.36)
            .Play(Voices.Guqin, 40, string.Join(" | ", ZitherRoots.Split(" | ").Select(static root => $"{root[..^2]} {root[..^2]}")), 0.36)
            .Accompany(Voices.Zheng, 16, "6,--- | 5,--- | 6,--- | 5,--- | 6,--- | 3,--- | 2,--- | 6,---", "0 3 5 6 8 6 5 3 ", 0.3, 0.3)
            .Accompany(Voices.Zheng, 40, ZitherRoots, "0 3 5 6 8 6 5 3 ", 0.26, 0.35)
            .Accompany(Voices.Zheng, 80, "6,--- | 2--- | 1--- | 6,--- | 5,--- | 1--- | 2--- | 6,---", "0 3 5 6 8 6 5 3 ", 0.3, 0.3)
            .Accompany(Voices.Zheng, 120, "1--- | 6,--- | 6,--- | 2--- | 1--- | 5,--- | 5,--- | 6,---", "0 3 5 6 8 6 5 3 ", 0.3, 0.3)
            .PlayPercussion(() => Percussion.Drum(140, 0.09), 4, 12, "    x  x    X xx", 0.11, 0.25)
            .PlayPercussion(() => Percussion.Drum(140, 0.09), 24, 8, "    x  x    X xx", 0.11, 0.25)
            .PlayPercussion(() => Percussion.Woodblock(900), 8, 16, "  x   x   x   x ", 0.3, -0.4)
            .PlayPercussion(() => Percussion.Drum(140, 0.09), 72, 8, "    x  x    X xx", 0.11, 0.25)
            .PlayPercussion(() => Percussion.Drum(140, 0.09), 104, 16, "    x  x    X xx", 0.11, 0.25)
            .PlayPercussion(() => Percussion.Woodblock(900), 80, 24, "  x   x   x   x ", 0.3, -0.4)
            .PlayPercussion(() => Percussion.Gong(110), 0, 1, "x", 0.12)
            .PlayPercussion(() => Percussion.Gong(110), 104, 1, "x", 0.12)
            .PlayPercussion(() => Percussion.Gong(110), 24, 1, "x", 0.12);
        // Sections in neither this list nor the next one, from bars 32, 64, 88 and 128, get no low
        // drum. A section in both would get two patterns of it at once.
        foreach (var loudSection in new[] { 0, 8, 24, 56, 72, 104, 112 })
            track.Accompany(Voices.Pipa, loudSection, LuteRoots, LutePattern, 0.22, 0.3)
                .Play(Voices.Guqin, loudSection, BassLine, 0.36)
                .PlayPercussion(() => Percussion.Drum(110, 0.16), loudSection, 8, "X     x x   x   ", 0.25);
        // Only the drum is added, with two strokes a bar instead of four, because the chain above
        // already gives these sections their zither or guqin accompaniment.
        foreach (var calmSection in new[] { 16, 40, 48, 80, 96, 120 })
            track.PlayPercussion(() => Percussion.Drum(110, 0.16), calmSection, 8, "X         x     ", 0.16);
        // The limit equals the number of bars of the track. The last stroke is at bar 128, where
        // the closing phrase starts.
        for (var section = 0; section < 132; section += 8)
            track.PlayPercussion(Percussion.SmallGong, section, 1, "X", 0.25, 0.15);
        // Has to follow the loops, which is why the track is kept in a variable.
        return track.Finish(roomSize: 0.45, loudness: Loudness);
    }
}
