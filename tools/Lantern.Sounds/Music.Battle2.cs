/*
 * Builds a march of 84 bars on a Track and turns it into a Mix. The constants hold the theme of 16
 * bars with its harmony; the chain places the melodies, the dialogue and the middle passage, and
 * loops add what the two statements of the theme and the drummed sections share. The order of
 * calls matters around ChangeTonic, which takes no bar and so applies to the parts added after it.
 * The loops at the end depend on the first tonic having been restored by then, and Finish closes
 * the track once they are done.
 */
namespace Lantern.Sounds;

static partial class Music
{
    /// <summary>battle-2.ogg: a march led by the flute, a dialogue of zither and lute, a quiet passage, and a slow melody.</summary>
    static Mix Battle2()
    {
        // 16 steps, counting the two blanks at the end, which have to stay.
        const string Pattern = "0  0  3 0  5 3  ";
        // Two halves of eight bars. The first must end in a bar line, since joining the strings
        // puts nothing between them and bars 8 and 9 would merge. No space follows that bar line,
        // so splitting at " | ", as Battle does with its zither roots, would give 15 pieces
        // instead of 16.
        const string Melody =
            "6. 5_ 6 1' | 2'. 1'_ 6- | 5. 6_ 1' 6_ 5_ | 3--- | 6. 5_ 6 1' | 3'. 2'_ 1'- | 2'_ 1'_ 6 5 3_ 5_ | 6--- |" +
            "3'. 3'_ 3' 2' | 2'. 2'_ 2' 1' | 5. 6_ 1'_ 2'_ 3' | 2'--- | 3'. 5'_ 3' 2' | 1'. 2'_ 1'_ 6_ 5 | 5_ 6_ 1'_ 6_ 5 3 | 6-- 0";
        // One root for each of the 16 bars of Melody. The lute accompaniment repeats Pattern on
        // them.
        const string Roots =
            "6,--- | 2--- | 1--- | 6,--- | 6,--- | 1--- | 5,--- | 6,--- | 6,--- | 2--- | 1--- | 5,--- | 6,--- | 1--- | 5,--- | 6,---";
        // Follows Roots bar by bar, with degrees 1 and 2 an octave lower. Every fourth bar is one
        // held note; the others have the rhythm 1.5 + 0.5 + 2 beats. A change in Roots needs the
        // same change here.
        const string BassLine =
            "6,. 6,_ 3,- | 2,. 2,_ 2,- | 1,. 1,_ 1,- | 6,--- | 6,. 6,_ 3,- | 1,. 1,_ 1,- | 5,. 5,_ 2,- | 6,--- |" +
            "6,. 6,_ 3,- | 2,. 2,_ 2,- | 1,. 1,_ 1,- | 5,--- | 6,. 6,_ 3,- | 1,. 1,_ 1,- | 5,. 5,_ 2,- | 6,---";
        // 84 bars of four beats last about 229 seconds at tempo 88. Bars 44 to 59 are added
        // between the two ChangeTonic calls and sound a fourth higher, as 261.03 / 195.77 is about
        // 4/3; a part moved across either call would change its pitch. In the dialogue, "0---" is
        // a bar of rest: the zither that starts at bar 20 is silent in bars 22, 23, 26 and 27,
        // where the lute answers.
        var track = new Track(tonic: 195.77, tempo: 88, bars: 84, seed: 89)
            .Accompany(Voices.Pipa, 0, "3,--- | 3,--- | 6,--- | 6,---", Pattern, 0.3, 0.3)
            .Play(Voices.Guqin, 0, "3,. 3,_ 3,- | 3,--- | 6,. 6,_ 3,- | 6,---", 0.45)
            .Play(Voices.Xiao, 4, Melody, 0.32, 0.15, octave: 1)
            .Play(Voices.Zheng, 20,
                "3_ 3_ 5_ 3_ 6. 5_ | 3_ 5_ 6_ 1'_ 6- | 0--- | 0--- | 5_ 5_ 6_ 5_ 1'. 6_ | 5_ 6_ 1'_ 2'_ 3'- | 0--- | 0---", 0.62, -0.2)
            .Play(Voices.Pipa, 22, "6. 5_ 3 5 | 6---* | 0--- | 0--- | 3'. 2'_ 1' 6 | 3---*", 0.5, 0.2, octave: 1)
            .Play(Voices.Zheng, 28,
                "6_ 1'_ 2'. 1'_ 6 | 5_ 6_ 1'. 6_ 5 | 3_ 5_ 6. 5_ 3 | 2--- | 2'_ 3'_ 5'. 3'_ 2' | 1'_ 2'_ 3'. 2'_ 1' | 6_ 1'_ 2'_ 1'_ 6 5 | 6---",
                0.62, -0.2)
            .Play(Voices.Xiao, 32, "5'--- | 3'--- | 1'- 6- | 6-- 0", 0.2, 0.2, octave: 1)
            .Accompany(Voices.Pipa, 20, "6,--- | 6,--- | 6,--- | 6,--- | 1--- | 1--- | 6,--- | 6,---", Pattern, 0.28, 0.3)
            .Accompany(Voices.Pipa, 28, "2--- | 1--- | 6,--- | 5,--- | 5,--- | 1--- | 6,--- | 6,---", Pattern, 0.28, 0.3)
            .Play(Voices.Guqin, 20, "6,. 6,_ 3,- | 6,--- | 6,. 6,_ 3,- | 6,--- | 1,. 1,_ 1,- | 1,--- | 6,. 6,_ 3,- | 6,---", 0.36)
            .Play(Voices.Guqin, 28, "2,. 2,_ 2,- | 1,. 1,_ 1,- | 6,. 6,_ 3,- | 5,--- | 5,. 5,_ 5,- | 1,. 1,_ 1,- | 6,. 6,_ 3,- | 6,---", 0.36)
            .Play(Voices.Guqin, 36, "6,. 6,_ 1- | 6,_ 5,_ 3,- 0 | 6,. 6,_ 1 2 | 3---~ | 2. 2_ 2 3 | 1_ 6,_ 5,- 0 | 5,_ 6,_ 1_ 6,_ 5, 3, | 6,---", 0.62)
            .Accompany(Voices.Zheng, 36, "6,--- | 6,--- | 6,--- | 6,--- | 2--- | 1--- | 5,--- | 6,---", "0     5 3   5   ", 0.45, 0.3)
            .ChangeTonic(261.03)
            .Play(Voices.Xiao, 44, "1'-- 2' | 3'--- | 2'-- 1' | 5--- | 6-- 1' | 2'--- | 1'- 6 3 | 5---", 0.32, 0.15)
            .Play(Voices.Xiao, 52, "5'-- 3' | 2'--- | 3'-- 1' | 6--- | 5-- 6 | 3'--- | 2'-- 1' | 3---", 0.32, 0.15)
            .Play(Voices.Pipa, 45, "0 6_ 1'_ 3'- | 0--- | 0 3_ 5_ 1'- | 0--- | 0 5_ 6_ 2'- | 0--- | 0 6_ 5_ 3-", 0.4, -0.2)
            .Play(Voices.Pipa, 53, "0 5_ 6_ 2'- | 0--- | 0 3_ 5_ 6- | 0--- | 0 6_ 1'_ 3'- | 0--- | 0 5_ 3_ 6-", 0.4, -0.2)
            .Accompany(Voices.Zheng, 44, "1,--- | 6,,--- | 5,,--- | 1,--- | 6,,--- | 5,,--- | 6,,--- | 1,---", "03565365", 0.32, 0.3)
            .Accompany(Voices.Zheng, 52, "1,--- | 5,,--- | 6,,--- | 2,--- | 1,--- | 6,,--- | 5,,--- | 6,,---", "03565365", 0.32, 0.3)
            .Play(Voices.Guqin, 44, "1,--- | 6,,--- | 5,,--- | 1,--- | 6,,--- | 5,,--- | 6,,--- | 1,---", 0.36)
            .Play(Voices.Guqin, 52, "1,--- | 5,,--- | 6,,--- | 2,--- | 1,--- | 6,,--- | 5,,--- | 6,,---", 0.36)
            .ChangeTonic(195.77)
            .Play(Voices.Xiao, 60, Melody, 0.28, 0.15, octave: 1)
            .Play(Voices.Zheng, 60, Melody, 0.45, -0.2)
            .Play(Voices.Xiao, 76, "6. 5_ 6 1' | 2'. 1'_ 6- | 0--- | 0--- | 3. 2_ 3 5 | 6. 5_ 3-", 0.3, 0.15, octave: 1)
            .Play(Voices.Zheng, 78, "5. 6_ 1' 6_ 5_ | 3--- | 0--- | 0--- | 2_ 3_ 5_ 3_ 2 6, | 3---", 0.6, -0.2)
            .Accompany(Voices.Pipa, 76, "6,--- | 2--- | 1--- | 6,--- | 6,--- | 6,--- | 2---", Pattern, 0.28, 0.3)
            .Accompany(Voices.Pipa, 83, "3---", "0  0  5 0  0 5  ", 0.28, 0.3)
            .Play(Voices.Guqin, 76, "6,. 6,_ 3,- | 2,. 2,_ 2,- | 1,. 1,_ 1,- | 6,--- | 6,. 6,_ 3,- | 6,--- | 2,. 2,_ 2,- | 3,---", 0.36)
            .PlayPercussion(() => Percussion.Woodblock(760), 20, 24, "  x     x x     ", 0.28, -0.4)
            .PlayPercussion(() => Percussion.Drum(98, 0.2), 36, 24, "X         x     ", 0.18)
            .PlayPercussion(() => Percussion.Gong(110), 0, 1, "x", 0.12)
            .PlayPercussion(() => Percussion.Gong(110), 60, 1, "x", 0.12);
        // Both statements of the theme are accompanied here, after the tonic is back at 195.77.
        // Inside the passage with the raised tonic, this loop would put the accompaniment a fourth
        // above the melody.
        foreach (var theme in new[] { 4, 60 })
            track.Accompany(Voices.Pipa, theme, Roots, Pattern, 0.28, 0.3).Play(Voices.Guqin, theme, BassLine, 0.36);
        // Covers bars 0 to 35 and 60 to 83. The sparser low drum in the chain fills bars 36 to 59,
        // so the two patterns meet without overlapping.
        foreach (var (start, count) in new[] { (0, 36), (60, 24) })
            track.PlayPercussion(() => Percussion.Drum(98, 0.2), start, count, "X     x X  x    ", 0.25)
                .PlayPercussion(() => Percussion.Drum(150, 0.08), start, count, "   x  x    x xx ", 0.1, 0.25);
        // Each roll takes the second half of the bar before a section: 4 gives bar 3, 76 gives bar
        // 75. A start of 0 can't be listed, as it would give bar -1. Bars 44 and 60 are left out,
        // so no roll sounds within the quiet passage.
        foreach (var rollBefore in new[] { 4, 12, 20, 28, 36, 68, 76 })
            track.PlayPercussion(() => Percussion.Drum(150, 0.08), rollBefore - 1, 1, "        X x Xxxx", 0.14, 0.25);
        // Marks the starts of sections by hand, because they aren't evenly spaced: the opening has
        // only four bars, and the stretch from 44 runs for 16.
        foreach (var section in new[] { 0, 4, 12, 20, 28, 36, 44, 60, 68, 76 })
            track.PlayPercussion(Percussion.SmallGong, section, 1, "X", 0.25, 0.15);
        // The room size is the same as in Battle.
        return track.Finish(roomSize: 0.45, loudness: Loudness);
    }
}
