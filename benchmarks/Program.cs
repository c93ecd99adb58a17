/*
 * Finds the methods marked as benchmarks and runs the chosen ones, each by starting this same
 * program again with --alone and its name. The parent reads the child's output, passes on the rows
 * of Report and counts their verdicts.
 */
using System.Diagnostics;
using System.Reflection;
using Sixways.Benchmarks;

// Every benchmark gets a process of its own, so that a first time is the first, as it is for a player.
const string Alone = "--alone";

// CreateDelegate throws unless a marked method is static, without parameters and void. The keys
// read like Server.Tables.
var all = Assembly.GetExecutingAssembly().GetTypes()
    .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
    .Where(method => method.IsDefined(typeof(BenchmarkAttribute)))
    .ToDictionary(method => $"{method.DeclaringType!.Name}.{method.Name}", method => method.CreateDelegate<Action>());
if (args is [Alone, var only])
{
    all[only]();
    return 0;
}

var chosen = all.Keys.Where(name => args.Length == 0 || args.Any(part => name.Contains(part, StringComparison.OrdinalIgnoreCase))).ToList();
if (chosen.Count == 0)
{
    Console.Error.WriteLine($"No benchmark is called {string.Join(" or ", args)}.");
    return 2;
}
var watch = Stopwatch.StartNew();
var (kept, missed, broken) = (0, 0, 0);
Console.WriteLine(Row("", "measured", "", "limit", "verdict"));
foreach (var name in chosen)
{
    Console.WriteLine(name);
    using var run = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Alone, name]) { RedirectStandardOutput = true })!;
    while (run.StandardOutput.ReadLine() is { } line)
    {
        // This relies on the verdict being the last word of a row. A row without a limit ends in
        // its unit and counts as neither.
        kept += line.EndsWith(Kept) ? 1 : 0;
        missed += line.EndsWith(Missed) ? 1 : 0;
        if (line.StartsWith(Indent))
            Console.WriteLine(line);
    }
    run.WaitForExit();
    if (run.ExitCode == 0)
        continue;
    broken++;
    Console.WriteLine(Row($"broke down with exit code {run.ExitCode}", "", "", "", "BROKEN"));
}
Console.WriteLine($"{kept} limits kept, {missed} missed, {broken} benchmarks broke down; {watch.Elapsed.TotalSeconds:0} s");
// 0 means that all went well, 1 a missed limit or a breakdown, 2 above that no name matched.
return missed + broken == 0 ? 0 : 1;
