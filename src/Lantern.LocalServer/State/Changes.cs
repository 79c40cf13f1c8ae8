using Microsoft.Data.Sqlite;

namespace Lantern.LocalServer.State;

/// <summary>
/// One transaction. The messages that it hands out may be changed at will: <see cref="Commit"/> keeps them all, and without it
/// none is kept.
/// </summary>
sealed class Changes(SqliteConnection connection) : IDisposable
{
    readonly SqliteTransaction transaction = connection.BeginTransaction(deferred: false);
    readonly Dictionary<(long Owner, string Kind), Kept> messages = [];

    /// <summary>An empty message when the owner has none of this kind yet.</summary>
    public T Get<T>(long owner) where T : IMessage<T>, new()
    {
        if (messages.TryGetValue((owner, Kind<T>()), out var known))
            return (T)known.Message;
        using var command = Command("select data from state where owner = $owner and kind = $kind", ("$owner", owner), ("$kind", Kind<T>()));
        return Add<T>(owner, (byte[]?)command.ExecuteScalar() ?? []);
    }

    /// <summary>The messages of this kind of all owners.</summary>
    public List<T> All<T>() where T : IMessage<T>, new()
    {
        Save();
        var owners = new List<long>();
        using (var command = Command("select owner from state where kind = $kind", ("$kind", Kind<T>())))
        using (var reader = command.ExecuteReader())
            while (reader.Read())
                owners.Add(reader.GetInt64(0));
        return owners.ConvertAll(Get<T>);
    }

    /// <summary>Forgets all that the owner has.</summary>
    public void Remove(long owner)
    {
        foreach (var key in messages.Keys.Where(key => key.Owner == owner).ToList())
            messages.Remove(key);
        using var command = Command("delete from state where owner = $owner", ("$owner", owner));
        command.ExecuteNonQuery();
    }

    /// <summary>Never given out before, whatever it is for.</summary>
    public long NewId() => ++Get<Int64Data>(0).Value;

    public void Commit()
    {
        Save();
        transaction.Commit();
    }

    public void Dispose() => transaction.Dispose();

    void Save()
    {
        foreach (var ((owner, kind), kept) in messages)
        {
            var data = kept.Message.ToByteArray();
            if (data.AsSpan().SequenceEqual(kept.Data))
                continue;
            using var command = Command("replace into state values ($owner, $kind, $data)", ("$owner", owner), ("$kind", kind), ("$data", data));
            command.ExecuteNonQuery();
            kept.Data = data;
        }
    }

    static string Kind<T>() where T : IMessage<T>, new() => Empty<T>.Message.Descriptor.Name;

    T Add<T>(long owner, byte[] stored) where T : IMessage<T>, new()
    {
        var message = new T();
        message.MergeFrom(stored);
        messages.Add((owner, Kind<T>()), new Kept(message) { Data = stored });
        return message;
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

    sealed class Kept(IMessage message)
    {
        public IMessage Message => message;

        /// <summary>As the store has it.</summary>
        public required byte[] Data { get; set; }
    }

    static class Empty<T> where T : new()
    {
        public static readonly T Message = new();
    }
}
