using System.Text;
using Lantern;
using Lantern.Rules.Data.Words;

var appData = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
var folder = Path.Combine(appData, "Lantern");
var logFile = Path.Combine(folder, "log.txt");
Console.SetError(new FaultTolerantLog(OpenLog(), Console.Error));
var host = Environment.GetEnvironmentVariable("LANTERN_SERVER");
if (!string.IsNullOrEmpty(host) && Uri.CheckHostName(host) is not (UriHostNameType.Dns or UriHostNameType.IPv4))
    return Fail($"LANTERN_SERVER must be the name of a host, such as game.example.org, not '{host}'.", $"LANTERN_SERVER里应当是服务器的名字:{host}");
try
{
    using var window = Client.Open(folder, host);
    window.Run();
    return 0;
}
catch (PlatformNotSupportedException error)
{
    return Fail(error.Message, "窗口打不开:需要屏幕和OpenGL驱动。");
}
catch (Exception error)
{
    return Fail($"{error}", $"游戏出错,只能关闭。原因记在:{logFile}");
}

int Fail(string logText, Phrase text)
{
    Console.Error.WriteLine(logText);
    Client.ShowMessage(folder, text);
    return 1;
}

// Most players start the game without a console, so the log also goes to a file. Only the first of several running games can write to it.
TextWriter OpenLog()
{
    // Only Windows tells reading from writing: elsewhere, a locked file can still be read.
    var share = OperatingSystem.IsWindows() ? FileShare.Read : FileShare.None;
    try
    {
        Directory.CreateDirectory(folder);
        return new StreamWriter(new FileStream(logFile, FileMode.Create, FileAccess.Write, share), new UTF8Encoding(true)) { AutoFlush = true };
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        return TextWriter.Null;
    }
}
