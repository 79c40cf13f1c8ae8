using Microsoft.Data.Sqlite;

namespace Lantern.LocalServer.State;

/// <summary>
/// Everything that outlives the program, as messages: one of a kind for each owner. An owner is an account, a role or whatever
/// else has an id of <see cref="Changes.NewId"/>; 0 is the world.
/// </summary>
sealed class Store : IDisposable
{
    readonly SqliteConnection connection;

    /// <summary>By kind and owner, of the kinds through which somebody has looked.</summary>
    readonly Dictionary<string, Dictionary<long, object>> overview = [];

    public Store(string folder)
    {
        Directory.CreateDirectory(folder);
        var file = new SqliteConnectionStringBuilder { DataSource = Path.Combine(folder, "world.db"), Pooling = false };
        connection = new SqliteConnection(file.ToString());
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText =
            """
            pragma journal_mode = wal;
            pragma synchronous = full;
            create table if not exists state (owner integer, kind text, data blob not null, primary key (owner, kind)) strict, without rowid;
            create index if not exists state_by_kind on state (kind);
            """;
        command.ExecuteNonQuery();
    }

    public Changes Begin() => new(connection, overview);

    public void Dispose() => connection.Dispose();
}
