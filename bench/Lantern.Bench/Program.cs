using System.Globalization;
using System.Reflection;
using Lantern.Bench;
using Lantern.Gallery;

// dotnet run -c Release --project bench/Lantern.Bench [-- NAME ...]   runs all benchmarks or those named; returns 1 if one exceeds its limit
if (args is [Startup.ChildArgument, var moment, var folder])
{
    Startup.Run(Enum.Parse<Startup.Moment>(moment), folder);
    return 0;
}

using var screen = VirtualScreen.StartWhereNeeded();
var figures = Assembly.GetExecutingAssembly().GetTypes()
    .Where(type => type.IsSubclassOf(typeof(Benchmark)) && !type.IsAbstract)
    .Select(type => (Benchmark)Activator.CreateInstance(type)!)
    .Where(figure => args.Length == 0 || args.Contains(figure.Name, StringComparer.OrdinalIgnoreCase))
    .OrderBy(figure => figure.Name, StringComparer.Ordinal);
var isGood = true;
foreach (var figure in figures)
{
    Benchmark.Calibrate();
    var value = figure.Measure();
    isGood &= value <= figure.Limit;
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"{(value <= figure.Limit ? "ok  " : "HIGH")} {figure.Name,-14} {value,8:0.00}  at most {figure.Limit:0.00}  {figure.Meaning}"));
}
return isGood ? 0 : 1;
