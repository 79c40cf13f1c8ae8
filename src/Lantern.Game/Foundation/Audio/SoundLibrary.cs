using System.Collections.Concurrent;
using Lantern.Engine.Sound;

namespace Lantern.Game.Foundation.Audio;

/// <summary>The recordings that come with the game, each in a file of its own.</summary>
public static class SoundLibrary
{
    static readonly ConcurrentDictionary<string, AudioClip?> clips = [];

    /// <summary>The effects by sound number; the first five are also the hits by kind of damage.</summary>
    public static readonly AudioClip?[] Effects =
    [
        .. new[] { "hit", "critical", "block", "miss", "curtain", "open", "use", "press", "close", "tap", "coin", "summon" }.Select(Find),
    ];

    /// <summary>By the file's name, as static data gives it; nothing when there is no such recording.</summary>
    public static AudioClip? Find(string? name) => string.IsNullOrEmpty(name) ? null : clips.GetOrAdd(name, static name =>
    {
        var clip = Open(name);
        // Music that is heard for hours has a second piece.
        if (Open($"{name}-2") is { } second)
            clip?.TakeTurnsWith(second);
        return clip;
    });

    static AudioClip? Open(string name)
    {
        var path = Assets.PathOf($"sounds/{name}.ogg");
        return File.Exists(path) ? new AudioClip(name, path) : null;
    }
}
