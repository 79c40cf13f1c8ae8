using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Plays the hits or heals of a batch one after another, every 0.05 s: shows the number of each, then calls an action, which applies the hit or shows the
/// effect of the heal.
/// </summary>
public sealed class DamageBubbleManager : Singleton<DamageBubbleManager>
{
    /// <summary>Milliseconds between two entries of a batch.</summary>
    const int EntryInterval = 50;

    /// <summary>Vertical distance between two numbers of a batch, in world units.</summary>
    const float NumberSpacing = 0.5f;

    readonly CombatManager fight = CombatManager.GetInstance();
    readonly List<Batch> running = [];
    readonly Stack<Batch> unused = [];
    bool hidesNumbers;

    /// <summary>Starts a batch of entries. They are copied, because the first action may already reuse the caller's list.</summary>
    public void CreateDamageBubble(
        CombatMod user, CombatMod target, GFXDetail? gfxDetail, ReadOnlySpan<HitEntry> entries, Vector2 position, HitAction? action)
    {
        if (entries.IsEmpty)
            return;
        var batch = unused.TryPop(out var recycled) ? recycled : new Batch();
        (batch.User, batch.Target, batch.GfxDetail, batch.Position, batch.Action) = (user, target, gfxDetail, position, action);
        (batch.StartTime, batch.NextIndex) = (fight.Now, 0);
        batch.Entries.AddRange(entries);
        Play(batch);
        if (batch.NextIndex < batch.Entries.Count)
            running.Add(batch);
        else
            Free(batch);
    }

    /// <summary>Hides or shows the numbers of damage and heals. Both take effect either way.</summary>
    public void SetOffDamageNumber(bool isOff) => hidesNumbers = isOff;

    /// <summary>Removes all entries that haven't been played yet.</summary>
    public void Clear() => running.Clear();

    /// <summary>Plays the entries that are due, even if the target has died: the action decides what happens then.</summary>
    internal void FixedStep()
    {
        var keptCount = 0;
        var count = running.Count;
        // An action can add batches, which are due later, or clear the list.
        for (var i = 0; i < count && i < running.Count; i++)
        {
            var batch = running[i];
            if (batch.NextIndex < batch.Entries.Count && fight.Now >= batch.StartTime + batch.NextIndex * EntryInterval)
                Play(batch);
        }
        for (var i = 0; i < running.Count; i++)
            if (running[i].NextIndex < running[i].Entries.Count)
                running[keptCount++] = running[i];
            else
                Free(running[i]);
        running.RemoveRange(keptCount, running.Count - keptCount);
    }

    void Play(Batch batch)
    {
        var entry = batch.Entries[batch.NextIndex];
        if (entry.Damage >= 0 && !hidesNumbers)
            fight.Show?.CreateNumber(batch.Target, entry.Color, entry.Damage, batch.Position + new Vector2(0, NumberSpacing * batch.NextIndex));
        batch.NextIndex++;
        batch.Action?.Invoke(batch.User, batch.Target, batch.GfxDetail, entry);
    }

    void Free(Batch batch)
    {
        batch.Entries.Clear();
        unused.Push(batch);
    }

    sealed class Batch
    {
        public readonly List<HitEntry> Entries = [];
        public CombatMod User = null!, Target = null!;
        public GFXDetail? GfxDetail;
        public Vector2 Position;
        public HitAction? Action;
        public long StartTime;
        public int NextIndex;
    }
}
