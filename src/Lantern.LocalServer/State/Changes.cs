using Microsoft.Data.Sqlite;

namespace Lantern.LocalServer.State;

/// <summary>
/// One database transaction. The records it returns may be changed freely, except those of <see cref="AllReadOnly"/>. Only <see cref="Commit"/>
/// saves the changes. A record is a protocol message, or any class with public fields or properties.
/// </summary>
sealed class Changes(SqliteConnection connection, Dictionary<string, Dictionary<long, object>> cache) : IDisposable
{
    readonly SqliteTransaction transaction = connection.BeginTransaction(deferred: false);
    readonly Dictionary<(long Owner, string Kind), TrackedRecord> records = [];
    readonly HashSet<long> removedOwners = [];

    /// <summary>Kinds that this transaction loaded into the shared cache, perhaps with unsaved changes. A rollback removes them again.</summary>
    readonly List<string> newlyCachedKinds = [];

    bool isCommitted;

    /// <summary>Returns the owner's record of this type, or a new one if there is none.</summary>
    public T Get<T>(long owner) where T : class, new()
    {
        if (records.TryGetValue((owner, RecordSerializer<T>.Kind), out var tracked))
            return (T)tracked.Record;
        using var command = Command("select data from state where owner = $owner and kind = $kind", ("$owner", owner), ("$kind", RecordSerializer<T>.Kind));
        return Add<T>(owner, (byte[]?)command.ExecuteScalar() ?? []);
    }

    /// <summary>Returns the records of this type of all owners.</summary>
    public List<T> All<T>() where T : class, new()
    {
        Save();
        var owners = new List<long>();
        using (var command = Command("select owner from state where kind = $kind", ("$kind", RecordSerializer<T>.Kind)))
        using (var reader = command.ExecuteReader())
            while (reader.Read())
                owners.Add(reader.GetInt64(0));
        return owners.ConvertAll(Get<T>);
    }

    /// <summary>Like <see cref="All"/>, but the records must not be changed. They are cached, so reading thousands is cheap.</summary>
    public IEnumerable<T> AllReadOnly<T>() where T : class, new()
    {
        if (!cache.TryGetValue(RecordSerializer<T>.Kind, out var cached))
        {
            cache.Add(RecordSerializer<T>.Kind, cached = Read<T>());
            newlyCachedKinds.Add(RecordSerializer<T>.Kind);
        }
        var loaded = records.Where(static entry => entry.Key.Kind == RecordSerializer<T>.Kind)
            .ToDictionary(static entry => entry.Key.Owner, static entry => entry.Value);
        foreach (var (owner, record) in cached)
            if (!loaded.ContainsKey(owner) && !removedOwners.Contains(owner))
                yield return (T)record;
        foreach (var tracked in loaded.Values)
            if (tracked.Write().Length > 0)
                yield return (T)tracked.Record;
    }

    /// <summary>Returns the records that have changed since the last call.</summary>
    public List<Change> TakeChanged()
    {
        var changed = new List<Change>();
        foreach (var ((owner, kind), tracked) in records)
        {
            var data = tracked.Write();
            if (data.AsSpan().SequenceEqual(tracked.Seen))
                continue;
            changed.Add(new Change(owner, kind, tracked.Initial, tracked.Record));
            tracked.Seen = data;
        }
        return changed;
    }

    /// <summary>Returns the records that differ from the start of the transaction.</summary>
    public List<Change> AllChanged() =>
        [.. records.Where(static entry => !entry.Value.Write().AsSpan().SequenceEqual(entry.Value.Initial))
            .Select(static entry => new Change(entry.Key.Owner, entry.Key.Kind, entry.Value.Initial, entry.Value.Record))];

    /// <summary>Deletes all records of the owner.</summary>
    public void Remove(long owner)
    {
        foreach (var key in records.Keys.Where(key => key.Owner == owner).ToList())
            records.Remove(key);
        removedOwners.Add(owner);
        using var command = Command("delete from state where owner = $owner", ("$owner", owner));
        command.ExecuteNonQuery();
    }

    /// <summary>Returns an id that was never used before, for anything.</summary>
    public long NewId() => ++Get<Int64Data>(0).Value;

    public void Commit()
    {
        Save();
        transaction.Commit();
        isCommitted = true;
        foreach (var cached in cache.Values)
            foreach (var owner in removedOwners)
                cached.Remove(owner);
        foreach (var ((owner, kind), tracked) in records)
            if (cache.TryGetValue(kind, out var cached) && !tracked.Stored.AsSpan().SequenceEqual(tracked.Initial))
                cached[owner] = tracked.Copy();
    }

    public void Dispose()
    {
        if (!isCommitted)
            newlyCachedKinds.ForEach(kind => cache.Remove(kind));
        transaction.Dispose();
    }

    void Save()
    {
        foreach (var ((owner, kind), tracked) in records)
        {
            var data = tracked.Write();
            if (data.AsSpan().SequenceEqual(tracked.Stored))
                continue;
            using var command = Command("replace into state values ($owner, $kind, $data)", ("$owner", owner), ("$kind", kind), ("$data", data));
            command.ExecuteNonQuery();
            tracked.Stored = data;
        }
    }

    Dictionary<long, object> Read<T>() where T : class, new()
    {
        var found = new Dictionary<long, object>();
        using var command = Command("select owner, data from state where kind = $kind", ("$kind", RecordSerializer<T>.Kind));
        using var reader = command.ExecuteReader();
        while (reader.Read())
            found.Add(reader.GetInt64(0), RecordSerializer<T>.Read((byte[])reader[1]));
        return found;
    }

    T Add<T>(long owner, byte[] stored) where T : class, new()
    {
        var record = RecordSerializer<T>.Read(stored);
        records.Add((owner, RecordSerializer<T>.Kind), new TrackedRecord(record, () => RecordSerializer<T>.Write(record), RecordSerializer<T>.Read, stored));
        return record;
    }

    SqliteCommand Command(string text, params ReadOnlySpan<(string Name, object Value)> values)
    {
        var command = connection.CreateCommand();
        command.Transaction = transaction;
        command.CommandText = text;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        return command;
    }

    /// <summary>A changed record: its serialised form at the start of the transaction, and the record as it is now.</summary>
    public readonly record struct Change(long Owner, string Kind, byte[] OldData, object NewRecord);

    sealed class TrackedRecord(object record, Func<byte[]> write, Func<byte[], object> read, byte[] initial)
    {
        public object Record => record;
        public Func<byte[]> Write => write;

        /// <summary>Returns a separate copy of the record as it was last written to the database.</summary>
        public object Copy() => read(Stored);

        /// <summary>Serialised form of the record at the start of the transaction.</summary>
        public byte[] Initial { get; } = initial;

        /// <summary>Serialised form of the record as it was last written to the database.</summary>
        public byte[] Stored { get; set; } = initial;

        /// <summary>Serialised form of the record at the last call of <see cref="TakeChanged"/>.</summary>
        public byte[] Seen { get; set; } = initial;
    }
}
