using Microsoft.Data.Sqlite;

namespace Lantern.LocalServer;

/// <summary>The world can't be opened, read or saved, and no request is to blame. What was saved before is still there.</summary>
public sealed class WorldFault : Exception
{
    /// <summary>Error codes of SQLite for a locked database and for a full disk.</summary>
    const int Busy = 5, Full = 13;

    /// <summary>Error codes for a full disk on Windows and on other systems.</summary>
    const int FullOnWindows = unchecked((int)0x80070070), FullElsewhere = 28;

    WorldFault(Phrase text, Exception cause) : base(cause.Message, cause) => Text = text;

    /// <summary>The explanation for the player.</summary>
    public Phrase Text { get; }

    /// <summary>Whether another server has the world open. That server is not affected.</summary>
    public bool IsInUse => InnerException is SqliteException { SqliteErrorCode: Busy };

    /// <summary>Returns null for an error that has nothing to do with storage.</summary>
    internal static WorldFault? Of(Exception error, string folder) => error switch
    {
        SqliteException { SqliteErrorCode: Busy } => new("游戏已经打开了。", error),
        SqliteException { SqliteErrorCode: Full } or IOException { HResult: FullOnWindows or FullElsewhere } => new("磁盘已满,进度无法保存,请腾出一些空间。", error),
        SqliteException or IOException or UnauthorizedAccessException or InvalidDataException => new($"进度无法读取或保存,请检查这个文件夹:{folder}", error),
        _ => null,
    };
}
