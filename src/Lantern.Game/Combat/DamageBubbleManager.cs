using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>Plays out hits and heals: one entry every 0.05 s, the first at once. An entry's number rises, then its action runs.</summary>
public sealed class DamageBubbleManager : Singleton<DamageBubbleManager>
{
    const int EntryTime = 50;

    /// <summary>Each number of a batch stands so much higher than the one before.</summary>
    const float NumberHeight = 0.5f;

    readonly CombatManager fight = CombatManager.GetInstance();
    readonly List<Batch> running = [];
    readonly Stack<Batch> unused = [];
    bool isWithoutNumbers;

    /// <summary>The entries are copied: the caller may reuse its list inside the first action already.</summary>
    public void CreateDamageBubble(
        CombatMod user, CombatMod target, GFXDetail? gfxDetail, ReadOnlySpan<HitEntry> entries, Vector2 position, HitAction? action)
    {
        if (entries.IsEmpty)
            return;
        var batch = unused.TryPop(out var used) ? used : new Batch();
        (batch.User, batch.Target, batch.Look, batch.Position, batch.Action) = (user, target, gfxDetail, position, action);
        (batch.Begun, batch.Next) = (fight.Now, 0);
        batch.Entries.AddRange(entries);
        Play(batch);
        if (batch.Next < batch.Entries.Count)
            running.Add(batch);
        else
            Free(batch);
    }

    /// <summary>The player may not want to see the numbers; hits land all the same.</summary>
    public void SetOffDamageNumber(bool isOff) => isWithoutNumbers = isOff;

    /// <summary>Forgets what hasn't landed yet.</summary>
    public void Clear() => running.Clear();

    /// <summary>Whoever dies meanwhile: the rest is still shown, and the action decides what becomes of it.</summary>
    internal void FixedStep()
    {
        var kept = 0;
        var count = running.Count;
        for (var i = 0; i < count && i < running.Count; i++)
        {
            var batch = running[i];
            if (batch.Next < batch.Entries.Count && fight.Now >= batch.Begun + batch.Next * EntryTime)
                Play(batch);
        }
        for (var i = 0; i < running.Count; i++)
            if (running[i].Next < running[i].Entries.Count)
                running[kept++] = running[i];
            else
                Free(running[i]);
        running.RemoveRange(kept, running.Count - kept);
    }

    void Play(Batch batch)
    {
        var entry = batch.Entries[batch.Next];
        if (entry.Damage >= 0 && !isWithoutNumbers)
            fight.Show?.CreateNumber(batch.Target, entry.Color, entry.Damage, batch.Position + new Vector2(0, NumberHeight * batch.Next));
        batch.Next++;
        batch.Action?.Invoke(batch.User, batch.Target, batch.Look, entry);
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
        public GFXDetail? Look;
        public Vector2 Position;
        public HitAction? Action;
        public long Begun;
        public int Next;
    }
}
