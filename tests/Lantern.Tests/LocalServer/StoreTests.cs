/*
 * Checks that a world folder is locked by its server, that failed writes are reported without
 * harming saved data, and that unreadable records are noticed. RunSql stops the server, changes
 * world.db directly and starts a new server. Players connected before that are only used for their
 * account and role IDs, with which the tests create new connections.
 */
using Lantern.LocalServer;
using Microsoft.Data.Sqlite;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the database in which the server stores its world.</summary>
public sealed class StoreTests : ServerTest
{
    [Fact]
    public async Task A_world_folder_can_only_be_opened_by_one_server_at_a_time()
    {
        using var player = await (await new Player(Server).SignIn()).Create("小灯");
        // Start uses the folder of the running server. The creation afterwards shows that the
        // failed attempt hasn't disturbed the first server.
        Assert.True((await Assert.ThrowsAsync<WorldFault>(Start)).IsInUse);
        await player.Create("阿月");
    }

    /// <summary>Simulates a disk that fills up or is removed during the game.</summary>
    [Fact]
    public async Task A_storage_error_is_reported_now_and_again_and_doesnt_damage_saved_data()
    {
        using var oldClient = await (await new Player(Server).SignIn()).Create("小灯");
        // The trigger makes inserts into the table fail, while roles can still be read.
        await RunSql("create trigger full before insert on state begin select raise(abort, 'full'); end");

        using var player = new Player(Server) { AccountId = oldClient.AccountId, Pass = oldClient.Pass };
        // The tries happen at 0, 4, 8 and 12 minutes. All are answered with 500 but only two are
        // reported, so a lasting fault is repeated without flooding the list.
        for (var tries = 0; tries < 4; tries++, Time.Advance(TimeSpan.FromMinutes(4)))
            Assert.Equal(500, (await player.Request(Messages.RoleCreation, new Proto.RoleStateData { Name = "阿月", JobId = 14 })).Status);
        Assert.Equal(2, Errors.OfType<WorldFault>().Count());
        // Expected errors must be removed, or the base class fails the test on disposal.
        Errors.Clear();
        // None of the four failed creations may leave a role behind.
        Assert.Equal(oldClient.RoleId, Assert.Single((await player.FetchRoles()).Roles).StateData.Id);

        await RunSql("drop trigger full");
        using var after = new Player(Server) { AccountId = oldClient.AccountId, Pass = oldClient.Pass };
        await after.Create("阿月");
        Assert.Equal(2, (await after.FetchRoles()).Roles.Count);
    }

    [Fact]
    public async Task A_damaged_record_is_reported_as_a_storage_error()
    {
        using var player = await (await new Player(Server).SignIn()).Create("小灯");
        // A single byte FF replaces the stored role and can't be parsed as one.
        await RunSql("update state set data = x'FF' where kind = 'RoleData'");

        using var after = new Player(Server) { AccountId = player.AccountId, Pass = player.Pass, RoleId = player.RoleId };
        Assert.Equal(500, (await after.Request(Messages.JoinGame)).Status);
        Assert.IsType<WorldFault>(Assert.Single(Errors));
        Errors.Clear();
    }

    async Task RunSql(string sql)
    {
        // The server must release the database first. RestartServer disposes it once more, so
        // disposing twice has to work. Without pooling, the file is closed at the end of the using
        // block, before the new server opens it.
        await Server.DisposeAsync();
        using (var connection = new SqliteConnection($"Data Source={Path.Combine(Folder, "world.db")};Pooling=False"))
        {
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
        }
        await RestartServer();
    }
}
