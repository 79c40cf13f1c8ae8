using Lantern;

var data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
using var window = Client.Open(Path.Combine(data, "Lantern"), host: Environment.GetEnvironmentVariable("LANTERN_SERVER"));
window.Run();
