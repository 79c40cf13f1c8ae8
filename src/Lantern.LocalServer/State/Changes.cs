using Microsoft.Data.Sqlite;

namespace Lantern.LocalServer.State;

/// <summary>
/// One transaction. The records that it hands out may be changed at will: <see cref="Commit"/> keeps them all, and without it
/// none is kept. A record is a message of the protocol, or any class with public fields or properties.
/// </summary>
sealed class Changes(SqliteConnection connection, Dictionary<string, Dictionary<long, object>> overview) : IDisposable
{
    readonly SqliteTransaction transaction = connection.BeginTransaction(deferred: false);
    readonly Dictionary<(long Owner, string Kind), Kept> records = [];
    readonly HashSet<long> removed = [];

    /// <summary>Kinds that came into the overview just now, maybe with changes that won't be kept.</summary>
    readonly List<string> looked = [];

    bool isKept;

    /// <summary>An empty record when the owner has none of this kind yet.</summary>
    public T Get<T>(long owner) where T : class, new()
    {
        if (records.TryGetValue((owner, Form<T>.Kind), out var known))
            return (T)known.Record;
        using var command = Command("select data from state where owner = $owner and kind = $kind", ("$owner", owner), ("$kind", Form<T>.Kind));
        return Add<T>(owner, (byte[]?)command.ExecuteScalar() ?? []);
    }

    /// <summary>The records of this kind of all owners.</summary>
    public List<T> All<T>() where T : class, new()
    {
        Save();
        var owners = new List<long>();
        using (var command = Command("select owner from state where kind = $kind", ("$kind", Form<T>.Kind)))
        using (var reader = command.ExecuteReader())
            while (reader.Read())
                owners.Add(reader.GetInt64(0));
        return owners.ConvertAll(Get<T>);
    }

    /// <summary>As <see cref="All"/>, but only to look at: what nobody changes isn't read again, so there may be thousands.</summary>
    public IEnumerable<T> Look<T>() where T : class, new()
    {
        if (!overview.TryGetValue(Form<T>.Kind, out var known))
        {
            overview.Add(Form<T>.Kind, known = Read<T>());
            looked.Add(Form<T>.Kind);
        }
        var here = records.Where(static entry => entry.Key.Kind == Form<T>.Kind).ToDictionary(static entry => entry.Key.Owner, static entry => entry.Value);
        foreach (var (owner, record) in known)
            if (!here.ContainsKey(owner) && !removed.Contains(owner))
                yield return (T)record;
        foreach (var kept in here.Values)
            if (kept.Write().Length > 0)
                yield return (T)kept.Record;
    }

    /// <summary>What has changed since this was last asked.</summary>
    public List<Change> TakeChanged()
    {
        var changed = new List<Change>();
        foreach (var ((owner, kind), kept) in records)
        {
            var data = kept.Write();
            if (data.AsSpan().SequenceEqual(kept.Seen))
                continue;
            changed.Add(new Change(owner, kind, kept.First, kept.Record));
            kept.Seen = data;
        }
        return changed;
    }

    /// <summary>What is not as it was when this transaction began.</summary>
    public List<Change> Changed() =>
        [.. records.Where(static entry => !entry.Value.Write().AsSpan().SequenceEqual(entry.Value.First))
            .Select(static entry => new Change(entry.Key.Owner, entry.Key.Kind, entry.Value.First, entry.Value.Record))];

    /// <summary>Forgets all that the owner has.</summary>
    public void Remove(long owner)
    {
        foreach (var key in records.Keys.Where(key => key.Owner == owner).ToList())
            records.Remove(key);
        removed.Add(owner);
        using var command = Command("delete from state where owner = $owner", ("$owner", owner));
        command.ExecuteNonQuery();
    }

    /// <summary>Never given out before, whatever it is for.</summary>
    public long NewId() => ++Get<Int64Data>(0).Value;

    public void Commit()
    {
        Save();
        transaction.Commit();
        isKept = true;
        foreach (var known in overview.Values)
            foreach (var owner in removed)
                known.Remove(owner);
        foreach (var ((owner, kind), kept) in records)
            if (overview.TryGetValue(kind, out var known) && !kept.Stored.AsSpan().SequenceEqual(kept.First))
                known[owner] = kept.Copy();
    }

    public void Dispose()
    {
        if (!isKept)
            looked.ForEach(kind => overview.Remove(kind));
        transaction.Dispose();
    }

    void Save()
    {
        foreach (var ((owner, kind), kept) in records)
        {
            var data = kept.Write();
            if (data.AsSpan().SequenceEqual(kept.Stored))
                continue;
            using var command = Command("replace into state values ($owner, $kind, $data)", ("$owner", owner), ("$kind", kind), ("$data", data));
            command.ExecuteNonQuery();
            kept.Stored = data;
        }
    }

    Dictionary<long, object> Read<T>() where T : class, new()
    {
        var found = new Dictionary<long, object>();
        using var command = Command("select owner, data from state where kind = $kind", ("$kind", Form<T>.Kind));
        using var reader = command.ExecuteReader();
        while (reader.Read())
            found.Add(reader.GetInt64(0), Form<T>.Read((byte[])reader[1]));
        return found;
    }

    T Add<T>(long owner, byte[] stored) where T : class, new()
    {
        var record = Form<T>.Read(stored);
        records.Add((owner, Form<T>.Kind), new Kept(record, () => Form<T>.Write(record), Form<T>.Read, stored));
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

    /// <summary>A record as it was when the transaction began, in its stored form, and as it is now.</summary>
    public readonly record struct Change(long Owner, string Kind, byte[] Before, object Now);

    sealed class Kept(object record, Func<byte[]> write, Func<byte[], object> read, byte[] first)
    {
        public object Record => record;
        public Func<byte[]> Write => write;

        /// <summary>Another one, as the store has it.</summary>
        public object Copy() => read(Stored);

        public byte[] First { get; } = first;

        /// <summary>As the store has it.</summary>
        public byte[] Stored { get; set; } = first;

        /// <summary>As it was when <see cref="TakeChanged"/> last saw it.</summary>
        public byte[] Seen { get; set; } = first;
    }
}
