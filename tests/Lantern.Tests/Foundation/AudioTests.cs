/*
 * Checks sound effects, fight sounds and background music by what reaches the audio log of a
 * HeadlessApp, where Played and Volumes record effects and Loops holds the music. Time passes only
 * through Frame and Run, so intervals and fades can be checked to a few hundredths of a second.
 * Other tests read the shipped sound files and hold their length and loudness to the limits that
 * the players rely on.
 */
using Lantern.Engine.Sound;
using Lantern.Game.Foundation.Audio;
using Lantern.Rules.Data;
using NVorbis;

namespace Lantern.Tests.Foundation;

public class AudioTests
{
    /// <summary>
    /// Builds a silent stereo clip. At 8000 samples per second, 0.1 s gives 800 samples for each of
    /// 2 channels, so the array holds 1600.
    /// </summary>
    static AudioClip Clip(string name, float seconds = 0.1f) => new(name, 2, 8000, new short[(int)(seconds * 8000) * 2]);

    [Fact]
    public void Same_sound_is_not_restarted_within_a_short_time()
    {
        using var game = new HeadlessApp();
        var audio = AudioManager.GetInstance();
        audio.Clips = [Clip("a"), Clip("b")];
        audio.PlayOnce(0);
        audio.PlayOnce(1);
        // Numbers outside the list and null are ignored without an error.
        audio.PlayOnce(99);
        audio.PlayOnce(-1);
        audio.PlayOnce(null);
        game.Frame(0.02);
        // Only 0.02 s after the first "a", so it is dropped. The next try comes 0.06 s after it
        // and is heard, although "b" was played in between.
        audio.PlayOnce(0);
        game.Frame(0.04);
        audio.PlayOnce(0);
        Assert.Equal("a b a", string.Join(' ', game.Audio.Played));
    }

    [Fact]
    public void Many_hit_sounds_together_are_hardly_louder_than_a_few()
    {
        using var game = new HeadlessApp();
        var power = Enumerable.Range(0, 40).Select(_ =>
        {
            AudioManager.GetInstance().PlayInFight(Clip("blow"));
            game.Frame(0.05);
            // The heard amplitude is the square of the volume, and its power is the square of that.
            return Math.Pow(game.Audio.Volumes[^1], 4);
        }).ToList();
        Assert.Equal(1, power[0], 3);
        // The last 20 blows span one second. At full volume their power would add up to 20, but it
        // has to stay between 2 and 5 times that of a single blow.
        Assert.InRange(power[20..].Sum(), 2, 5);

        // After a second without blows the next one is as loud as the first.
        game.Frame(1);
        AudioManager.GetInstance().PlayInFight(Clip("blow"));
        Assert.Equal(1, game.Audio.Volumes[^1], 3);
    }

    [Fact]
    public void Long_sound_is_trimmed_once_and_reused()
    {
        using var game = new HeadlessApp();
        var clip = Clip("long", 2);
        AudioManager.GetInstance().PlayOnce(clip);
        // Long enough for the same sound to be accepted again; otherwise there would be no second
        // entry to compare.
        game.Frame(0.1);
        AudioManager.GetInstance().PlayOnce(clip);
        var (first, second) = (game.Audio.Played[0], game.Audio.Played[1]);
        // The same object, not just an equal one: the trimmed copy is kept and not built again for
        // each play.
        Assert.Same(first, second);
        Assert.Equal(("long_trimmed", 0.75f, 2, 8000), (first.Name, first.Length, first.Channels, first.SampleRate));
    }

    [Fact]
    public void Volume_zero_silences_effects_until_it_is_raised()
    {
        using var game = new HeadlessApp();
        var audio = AudioManager.GetInstance();
        var clip = Clip("a");
        audio.SetAudioValue(0);
        audio.PlayOnce(clip);
        Assert.Empty(game.Audio.Played);
        audio.SetAudioValue(0.3f);
        audio.PlayOnce(clip);
        Assert.Single(game.Audio.Played);
    }

    [Fact]
    public void Unreadable_sound_file_is_reported_without_an_exception()
    {
        using var game = new HeadlessApp { ExpectsErrors = true };
        AudioManager.GetInstance().PlayOnce(new AudioClip("gone", "/no/such/file.ogg"));
        Assert.Single(game.Errors);
    }

    [Fact]
    public void Music_loops_and_alternates_without_a_gap()
    {
        var track = new AudioClip("piece", Assets.PathOf("sounds/title.ogg"));
        Assert.True(Plays(track, [.. track.Samples, .. track.Samples]));

        var other = new AudioClip("other", track.Channels, track.SampleRate, [1, 2, 3, 4]);
        track.AlternateWith(other);
        // The link works both ways although it was set on one track: after the other's four
        // samples comes the whole track, then the other again.
        Assert.True(Plays(other, [1, 2, 3, 4, .. track.Samples, 1, 2, 3, 4]));

        static bool Plays(AudioClip clip, short[] expected)
        {
            using var reader = new EndlessReader(clip);
            var played = new short[expected.Length];
            // A single read has to cross the end of a track. Samples left unfilled would stay 0
            // and differ from the expected ones.
            reader.Read(played);
            return played.AsSpan().SequenceEqual(expected);
        }
    }

    [Fact]
    public void Either_of_two_alternating_tracks_can_play_first()
    {
        var (a, b) = (Clip("a"), Clip("b"));
        a.AlternateWith(b);
        // The seed decides which track starts. Ten seeds must yield both, and the clips are made
        // outside the loop so that Distinct compares the same two objects.
        Assert.Equal(2, Enumerable.Range(1, 10).Select(seed =>
        {
            using var game = new HeadlessApp(seed);
            BGMManager.GetInstance().Play(a);
            game.Run(0.1);
            return Playing(game).Clip;
        }).Distinct().Count());
    }

    [Fact]
    public void Music_of_every_stage_repeats_after_five_minutes_at_the_earliest() =>
        Assert.All(DataTemplate.Shipped.mapModuleTemplates.Select(static stage => stage.backGround).Distinct(), static music =>
        {
            var first = SoundLibrary.Find(music)!;
            // A track and its successor form one cycle, so their lengths are added. If the
            // successor is the track itself, Distinct keeps it from counting twice.
            Assert.InRange(new[] { first, first.Next }.Distinct().Sum(Minutes), 5, 60);
        });

    [Fact]
    public void Music_fades_out_and_in_when_it_changes()
    {
        using var game = new HeadlessApp();
        var music = BGMManager.GetInstance();
        var (a, b) = (Clip("a"), Clip("b"));
        music.SetAudioValue(0.5f);

        music.Play(a);
        game.Run(0.5);
        Assert.Same(a, Playing(game).Clip);
        Assert.InRange(Playing(game).Volume, 0.2f, 0.25f);
        game.Run(1);
        Assert.Equal(0.5f, Playing(game).Volume);

        // The fade starts from the current volume, not from the end of the previous fade.
        music.SetAudioValue(0.2f);
        music.Play(b);
        game.Run(0.1);
        Assert.Same(a, Playing(game).Clip);
        Assert.InRange(Playing(game).Volume, 0.1f, 0.2f);
        // Lowering the setting during a fade takes effect by the next frame. Raising it again must
        // not make the volume jump, so it is checked before any time passes.
        music.SetAudioValue(0.05f);
        game.Frame(0.02);
        Assert.InRange(Playing(game).Volume, 0, 0.05f);
        music.SetAudioValue(0.2f);
        Assert.InRange(Playing(game).Volume, 0, 0.05f);
        game.Run(2);
        Assert.Equal((b, 0.2f), (Playing(game).Clip, Playing(game).Volume));

        // Playing the track that is already on must not start another fade.
        music.Play(b);
        game.Run(0.1);
        Assert.Equal(0.2f, Playing(game).Volume);
    }

    [Fact]
    public void Turning_music_on_again_plays_the_current_track()
    {
        using var game = new HeadlessApp();
        var music = BGMManager.GetInstance();
        var b = Clip("b");
        music.Play(Clip("a"));
        game.Run(3);
        music.SetAudioValue(0);
        // While the volume is 0 the track is only remembered and no loop runs. Raising the volume
        // starts this one, not the track before it.
        music.Play(b);
        game.Run(3);
        Assert.Empty(game.Audio.Loops);
        music.SetAudioValue(1);
        Assert.Same(b, Playing(game).Clip);
    }

    [Fact]
    public void Every_sound_file_has_a_valid_volume_and_length()
    {
        Assert.DoesNotContain(null, SoundLibrary.Effects);
        Parallel.ForEach(Directory.GetFiles(Assets.PathOf("sounds"), "*.ogg"), static file =>
        {
            var clip = new AudioClip(Path.GetFileName(file), file);
            var loudest = 0;
            foreach (var sample in clip.Samples)
                loudest = Math.Max(loudest, Math.Abs((int)sample));
            Assert.True(loudest is > 2000 and < 32700, $"{clip}: {loudest}");
            // Longer effects are cut off, which would be heard as a click.
            Assert.True(clip.Length is <= 0.75f or >= 40, $"{clip}: {clip.Length} s");
        });
    }

    static double Minutes(AudioClip track)
    {
        // Reads the length from the file without decoding all samples, which matters for long
        // tracks.
        using var file = new VorbisReader(Assets.PathOf($"sounds/{track.Name}.ogg"));
        return file.TotalTime.TotalMinutes;
    }

    /// <summary>
    /// Fails if no loop or more than one is playing, so each use also checks that two tracks never
    /// overlap.
    /// </summary>
    static AudioLog.Loop Playing(HeadlessApp game) => Assert.Single(game.Audio.Loops);
}
