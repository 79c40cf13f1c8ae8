using Lantern;

var data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
Client.Run(Path.Combine(data, "Lantern"), host: Environment.GetEnvironmentVariable("LANTERN_SERVER"));
