using System.Collections.Concurrent;
using Lantern.Engine.Sound;

namespace Lantern.Game.Foundation.Audio;

/// <summary>The sound files that ship with the game.</summary>
public static class SoundLibrary
{
    static readonly ConcurrentDictionary<string, AudioClip?> clips = [];

    /// <summary>The effects by sound number. The first four belong to the first four values of DamageType.</summary>
    public static readonly AudioClip?[] Effects =
    [
        .. new[] { "hit", "critical", "block", "miss", "curtain", "open", "use", "press", "close", "tap", "coin", "summon" }.Select(Find),
    ];

    /// <summary>Returns the clip of the file with this name (without extension), or null if there is none.</summary>
    public static AudioClip? Find(string? name) => string.IsNullOrEmpty(name) ? null : clips.GetOrAdd(name, static name =>
    {
        var clip = Open(name);
        // Some music has a second track, NAME-2, that alternates with the first.
        if (Open($"{name}-2") is { } second)
            clip?.AlternateWith(second);
        return clip;
    });

    static AudioClip? Open(string name)
    {
        var path = Assets.PathOf($"sounds/{name}.ogg");
        return File.Exists(path) ? new AudioClip(name, path) : null;
    }
}
