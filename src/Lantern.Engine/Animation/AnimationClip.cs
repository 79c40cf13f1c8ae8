using Lantern.Engine.Scene;

namespace Lantern.Engine.Animation;

/// <summary>
/// An animation defined in code: poses over time for named parts of a node, and callbacks at given times. One clip can be played by any
/// number of <see cref="ClipPlayer"/>s.
/// </summary>
public sealed class AnimationClip
{
    readonly List<Track> tracks = [];
    readonly List<Callback> callbacks = [];

    /// <param name="length">In seconds.</param>
    public AnimationClip(float length)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(length);
        Length = length;
    }

    public float Length { get; }

    internal ReadOnlyList<Track> Tracks => new(tracks);

    /// <summary>Sorted by time.</summary>
    internal ReadOnlyList<Callback> Callbacks => new(callbacks);

    /// <summary>Animates the descendant named <paramref name="part"/>. Without a key at time 0, the part starts in its rest pose.</summary>
    public AnimationClip Move(string part, params PoseKey[] keys)
    {
        tracks.Add(new Track(part, keys is [{ Time: 0 }, ..] ? keys : [new PoseKey(0), .. keys]));
        return this;
    }

    /// <summary>At this time (in seconds), calls the action with the nearest <typeparamref name="T"/> on the animated node or its parents.</summary>
    public AnimationClip CallAt<T>(float time, Action<T> action) where T : Component
    {
        var index = callbacks.FindIndex(callback => callback.Time > time);
        callbacks.Insert(index < 0 ? callbacks.Count : index, new Callback(Math.Min(time, Length), node =>
        {
            if (node.GetComponentInParent<T>() is { } receiver)
                action(receiver);
        }));
        return this;
    }

    internal readonly record struct Callback(float Time, Action<Node> Run);

    internal sealed class Track(string part, PoseKey[] keys)
    {
        public string Part => part;

        public Pose At(float time)
        {
            var next = 0;
            while (next < keys.Length && keys[next].Time <= time)
                next++;
            if (next == 0 || next == keys.Length)
                return keys[Math.Min(next, keys.Length - 1)].Pose;
            var (from, to) = (keys[next - 1], keys[next]);
            return Pose.Lerp(from.Pose, to.Pose, to.Ease.At((time - from.Time) / (to.Time - from.Time)));
        }
    }
}
