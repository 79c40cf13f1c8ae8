using System.Text;
using Lantern;

var data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
var folder = Path.Combine(data, "Lantern");
Console.SetError(new Notes(OperatingSystem.IsWindows() ? OpenLog(folder) : Console.Error));
var server = Environment.GetEnvironmentVariable("LANTERN_SERVER");
if (!string.IsNullOrEmpty(server) && Uri.CheckHostName(server) is not (UriHostNameType.Dns or UriHostNameType.IPv4))
{
    Console.Error.WriteLine($"LANTERN_SERVER must be the name of a host, such as game.example.org, not '{server}'.");
    return 1;
}
using var window = Client.Open(folder, server);
try
{
    window.Run();
    return 0;
}
catch (PlatformNotSupportedException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

// There is no console beside the window, so what helps to find a fault stands in a file. A second game at a time keeps none.
static TextWriter OpenLog(string folder)
{
    try
    {
        Directory.CreateDirectory(folder);
        return TextWriter.Synchronized(new StreamWriter(Path.Combine(folder, "log.txt"), append: false, new UTF8Encoding(true)) { AutoFlush = true });
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        return TextWriter.Null;
    }
}
