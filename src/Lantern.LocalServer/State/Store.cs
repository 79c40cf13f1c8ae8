using Microsoft.Data.Sqlite;

namespace Lantern.LocalServer.State;

/// <summary>
/// Everything that outlives the program, as messages: one of a kind for each owner. An owner is an account, a role or whatever
/// else has an id of <see cref="Changes.NewId"/>; 0 is the world.
/// </summary>
sealed class Store : IDisposable
{
    /// <summary>A server that is just closing lets go of the world within this time. Nobody else is ever waited for.</summary>
    const int SecondsToClose = 3;

    readonly SqliteConnection connection;

    /// <summary>By kind and owner, of the kinds through which somebody has looked.</summary>
    readonly Dictionary<string, Dictionary<long, object>> overview = [];

    public Store(string folder)
    {
        Directory.CreateDirectory(folder);
        var file = new SqliteConnectionStringBuilder { DataSource = Path.Combine(folder, "world.db"), Pooling = false, DefaultTimeout = SecondsToClose };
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

    public Changes Begin() => new(connection, overview);

    public void Dispose() => connection.Dispose();

    /// <summary>Two servers would undo each other's work, so the world belongs to the first until that closes it, or ends in any other way.</summary>
    void Prepare()
    {
        connection.Open();
        Run("pragma locking_mode = exclusive");
        Run("pragma journal_mode = wal");
        Run("pragma synchronous = full");
        Run("create table if not exists state (owner integer, kind text, data blob not null, primary key (owner, kind)) strict, without rowid");
        Run("create index if not exists state_by_kind on state (kind)");
    }

    /// <summary>One at a time: of several in one text only the first would tell of its failure.</summary>
    void Run(string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }
}
