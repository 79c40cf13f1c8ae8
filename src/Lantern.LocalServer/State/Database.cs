using Microsoft.Data.Sqlite;

namespace Lantern.LocalServer.State;

/// <summary>
/// The database with everything that outlives the program: one record of each kind for each owner. An owner is an account, a role or
/// anything else with an id from <see cref="Changes.NewId"/>; 0 is the world.
/// </summary>
sealed class Database : IDisposable
{
    /// <summary>Seconds to wait for the database lock. A server that is just shutting down releases it within this time.</summary>
    const int LockTimeout = 3;

    readonly SqliteConnection connection;

    /// <summary>Cached records for <see cref="Changes.AllReadOnly"/>, by kind and owner. A kind is added when it is first read.</summary>
    readonly Dictionary<string, Dictionary<long, object>> cache = [];

    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        var file = new SqliteConnectionStringBuilder { DataSource = Path.Combine(folder, "world.db"), Pooling = false, DefaultTimeout = LockTimeout };
        connection = new SqliteConnection(file.ToString());
        try
        {
            Prepare();
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    public Changes Begin() => new(connection, cache);

    public void Dispose() => connection.Dispose();

    /// <summary>Locks the database until this server closes it or its process ends, because two servers would overwrite each other's changes.</summary>
    void Prepare()
    {
        connection.Open();
        Run("pragma locking_mode = exclusive");
        Run("pragma journal_mode = wal");
        Run("pragma synchronous = full");
        Run("create table if not exists state (owner integer, kind text, data blob not null, primary key (owner, kind)) strict, without rowid");
        Run("create index if not exists state_by_kind on state (kind)");
    }

    /// <summary>Runs a single statement. With several in one text, some failures wouldn't be reported.</summary>
    void Run(string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }
}
