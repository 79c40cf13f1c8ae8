using Lantern;

var server = Environment.GetEnvironmentVariable("LANTERN_SERVER");
if (!string.IsNullOrEmpty(server) && Uri.CheckHostName(server) is not (UriHostNameType.Dns or UriHostNameType.IPv4))
{
    Console.Error.WriteLine($"LANTERN_SERVER must be the name of a host, such as game.example.org, not '{server}'.");
    return 1;
}
var data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
using var window = Client.Open(Path.Combine(data, "Lantern"), server);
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
