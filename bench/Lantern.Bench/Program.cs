using System.Globalization;
using System.Reflection;
using Lantern.Bench;
using Lantern.Gallery;

// dotnet run -c Release --project bench/Lantern.Bench [-- NAME ...]   runs all benchmarks or those named; returns 1 if one exceeds its limit
if (args is [Startup.ChildArgument, var milestone, var folder])
{
    Startup.RunUntil(Enum.Parse<Startup.Milestone>(milestone), folder);
    return 0;
}

using var screen = VirtualScreen.StartIfNeeded();
var benchmarks = Assembly.GetExecutingAssembly().GetTypes()
    .Where(type => type.IsSubclassOf(typeof(Benchmark)) && !type.IsAbstract)
    .Select(type => (Benchmark)Activator.CreateInstance(type)!)
    .Where(benchmark => args.Length == 0 || args.Contains(benchmark.Name, StringComparer.OrdinalIgnoreCase))
    .OrderBy(benchmark => benchmark.Name, StringComparer.Ordinal);
var isWithinLimits = true;
foreach (var benchmark in benchmarks)
{
    // The code of the first calibration and of the previous benchmark is optimized in the background. Wait for it, because that would count, too.
    Benchmark.Calibrate();
    Thread.Sleep(TimeSpan.FromSeconds(1));
    Benchmark.Calibrate();
    var value = benchmark.Measure();
    isWithinLimits &= value <= benchmark.Limit;
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"{(value <= benchmark.Limit ? "ok  " : "HIGH")} {benchmark.Name,-14} {value,8:0.00}  at most {benchmark.Limit:0.00}  {benchmark.Meaning}"));
}
return isWithinLimits ? 0 : 1;
