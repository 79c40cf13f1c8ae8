using Microsoft.Data.Sqlite;

namespace Lantern.LocalServer;

/// <summary>The world can't be opened, read or kept, and no request is to blame. What was kept before is still there.</summary>
public sealed class WorldFault : Exception
{
    const int Busy = 5, Full = 13;

    /// <summary>As each system says that a disk is full.</summary>
    const int FullOnWindows = unchecked((int)0x80070070), FullElsewhere = 28;

    WorldFault(Phrase text, Exception cause) : base(cause.Message, cause) => Text = text;

    /// <summary>What the player reads, in his language.</summary>
    public Phrase Text { get; }

    /// <summary>Another server has it. That one goes on.</summary>
    public bool IsInUse => InnerException is SqliteException { SqliteErrorCode: Busy };

    /// <summary>Nothing for an error that has nothing to do with where the world is kept.</summary>
    internal static WorldFault? Of(Exception error, string folder) => error switch
    {
        SqliteException { SqliteErrorCode: Busy } => new("游戏已经打开了。", error),
        SqliteException { SqliteErrorCode: Full } or IOException { HResult: FullOnWindows or FullElsewhere } => new("磁盘已满,进度无法保存,请腾出一些空间。", error),
        SqliteException or IOException or UnauthorizedAccessException => new($"进度无法读取或保存,请检查这个文件夹:{folder}", error),
        _ => null,
    };
}
